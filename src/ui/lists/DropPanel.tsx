import { Button } from 'antd-mobile'
import { type ReactNode, useEffect, useState } from 'react'
import { shieldLastTap } from '../../core/input/taps'
import { Panel } from '../../core/Panel'
import { useEscape } from '../useKeys'
import './FilterPanel.css'

interface Props {
  name: string
  icon?: ReactNode
  color?: 'primary' | 'default'
  isOpen: boolean
  onOpen(): void
  onClose(): void
  children: ReactNode
}

/**
 * A button in the head of a page, and the panel that it opens below itself and puts away again. A closed panel would
 * cost every list some of the time from the tap to its paint.
 */
export function DropPanel({ name, icon, color = 'primary', isOpen, onOpen, onClose, children }: Props) {
  useEscape(onClose, isOpen)
  const [button, setButton] = useState<Element | null>()

  // The head of the page stays in sight. Whoever goes on there has left the panel, which would keep his keys from it.
  useEffect(() => {
    if (!isOpen) return
    const page = button?.closest('.page')
    function follow({ target }: FocusEvent) {
      if (target instanceof Node && page?.contains(target) && !button?.contains(target)) onClose()
    }
    window.addEventListener('focusin', follow)
    return () => window.removeEventListener('focusin', follow)
  })

  function toggle() {
    // Or a double tap would put away what it has opened.
    shieldLastTap()
    if (isOpen) onClose()
    else onOpen()
  }
  return (
    <>
      <Button ref={drawn => drawn && setButton(drawn.nativeElement)} fill="none" color={color} onClick={toggle}>
        {icon} {name}
      </Button>
      {isOpen && button && (
        <Panel name={name} below={button} className="filter-panel" onLeave={onClose}>
          {children}
        </Panel>
      )}
    </>
  )
}
