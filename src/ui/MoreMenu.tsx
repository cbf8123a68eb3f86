import { Mask, Popover } from 'antd-mobile'
import { MoreOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { destroys } from './buttons'
import { useEscape } from './useKeys'

/** The menu at the right of a page's title. A tap beside it closes it and touches nothing else. */
export function MoreMenu({ actions }: { actions: { text: string; onClick(): unknown }[] }) {
  const [isOpen, setOpen] = useState(false)
  useEscape(() => setOpen(false), isOpen)
  const entries = actions.map(({ text, onClick }) => ({
    onClick,
    text: destroys(text) ? <span className="alarm">{text}</span> : text,
  }))
  return (
    <>
      {isOpen && <Mask opacity={0} getContainer={document.body} onMaskClick={() => setOpen(false)} />}
      <Popover.Menu actions={entries} placement="bottom-end" trigger="click" visible={isOpen} onVisibleChange={setOpen}>
        <button type="button" className="icon-button" aria-label="菜单">
          <MoreOutline />
        </button>
      </Popover.Menu>
    </>
  )
}
