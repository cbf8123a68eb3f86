import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { holdBack } from '../../core/input/scanner'

/**
 * What a field shows, which its page hears a moment later: of a scanner's keys it hears nothing, so that no price or
 * name follows from them.
 */
export function useTyping(value: string | undefined, onChange: ((typed: string) => void) | undefined) {
  const [typed, setTyped] = useState<string>()
  const latest = useRef(onChange)
  latest.current = onChange

  function type(text: string) {
    const handOn = () => {
      setTyped(undefined)
      latest.current?.(text)
    }
    // A key or tap that follows must find the page as the typed text has made it.
    const isHeld = holdBack({ handOn: () => flushSync(handOn), forget: () => flushSync(() => setTyped(undefined)) })
    if (isHeld) setTyped(text)
    else handOn()
  }
  return { shown: typed ?? value, isHeld: typed !== undefined, type }
}
