/*
 * Shows a menu button and, while `isOpen` is set, a panel with one button for each action. Escape,
 * leaving the panel and choosing an action all go through `close`.
 */
import { useState } from 'react'
import { Panel } from '../core/Panel'
import { destroys, MoreButton } from './buttons'
import './MoreMenu.css'
import { useEscape } from './useKeys'

interface Props {
  /**
   * The text is also the React key, so it must be unique within a menu.
   */
  actions: { text: string; onClick(): unknown }[]
}

/** The menu at the right of a page's title. */
export function MoreMenu({ actions }: Props) {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  useEscape(close, isOpen)
  return (
    <>
      <MoreButton label="菜单" onClick={() => setOpen(true)} />
      {isOpen && (
        <Panel name="菜单" className="more-menu" onLeave={close}>
          {actions.map(({ text, onClick }) => (
            <button
              key={text}
              type="button"
              className={destroys(text) ? 'alarm' : undefined}
              onClick={() => {
                // Closing first means that an action that throws still leaves the menu closed.
                close()
                onClick()
              }}
            >
              {text}
            </button>
          ))}
        </Panel>
      )}
    </>
  )
}
