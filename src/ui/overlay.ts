import type { ReactNode } from 'react'
import { layOver } from '../core/input/keyboard'
import { visitSignal } from '../core/navigation/visit'
import { drawOver } from '../core/Panel'

/**
 * Lays something over the page until it answers, or answers undefined when it is put away. It goes
 * with its page, and then never answers.
 */
export function askOver<Answer>(draw: (answer: (value?: Answer) => void) => ReactNode): Promise<Answer | undefined> {
  return new Promise(resolve => {
    const left = visitSignal()
    const unhear = layOver(() => settle())
    const remove = () => {
      unhear()
      left.removeEventListener('abort', remove)
      removeDrawn()
    }
    left.addEventListener('abort', remove)
    const settle = (answer?: Answer) => {
      remove()
      resolve(answer)
    }
    const removeDrawn = drawOver(draw(settle))
  })
}
