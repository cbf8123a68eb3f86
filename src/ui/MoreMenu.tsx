import { Mask, Popover } from 'antd-mobile'
import { useState } from 'react'
import { destroys, moreButton } from './buttons'
import { useEscape } from './useKeys'

interface Props {
  actions: { text: string; onClick(): unknown }[]
}

/** The menu at the right of a page's title: no more than its button until it is opened, since most visits never do. */
export function MoreMenu({ actions }: Props) {
  const [isOpen, setOpen] = useState(false)
  if (isOpen) return <OpenMenu actions={actions} onClose={() => setOpen(false)} />
  return moreButton('菜单', () => setOpen(true))
}

/** A tap beside it closes it and touches nothing else. */
function OpenMenu({ actions, onClose }: Props & { onClose(): void }) {
  useEscape(onClose)
  const entries = actions.map(({ text, onClick }) => ({
    onClick,
    text: destroys(text) ? <span className="alarm">{text}</span> : text,
  }))
  return (
    <>
      <Mask opacity={0} getContainer={document.body} onMaskClick={onClose} />
      <Popover.Menu actions={entries} placement="bottom-end" trigger="click" visible onVisibleChange={onClose}>
        {moreButton('菜单')}
      </Popover.Menu>
    </>
  )
}
