import { SwipeAction, type SwipeActionRef } from 'antd-mobile'
import { type ReactNode, useRef, useState } from 'react'
import { MoreButton } from '../buttons'
import { useSubmit } from '../submit'
import './ActionRow.css'

export interface RowAction {
  text: string
  color?: 'primary' | 'danger' | 'warning' | 'weak'
  onClick(): unknown
}

interface Props {
  actions: RowAction[]
  onOpen?(): void
}

/** Lays buttons behind a card, shown by a swipe or by the button that the card is given to draw. */
export function Swiped({
  actions,
  onOpen,
  children,
}: Props & { children(onClick: () => void, more?: ReactNode): ReactNode }) {
  const swipe = useRef<SwipeActionRef>(null)
  // A second tap would ask the same question again, over the first, or open the record beneath it.
  const { submit } = useSubmit()
  // A row that is drawn anew while it slides back may stay open: after an action it begins afresh.
  const [taken, setTaken] = useState(0)
  const open = () => submit(async () => onOpen?.())
  if (actions.length === 0) return children(open)
  return (
    <SwipeAction
      key={taken}
      ref={swipe}
      onAction={() => setTaken(taken + 1)}
      className="swiped"
      rightActions={actions.map(({ text, color, onClick }) => ({
        key: text,
        text,
        color,
        onClick: () => submit(async () => onClick()),
      }))}
    >
      {children(open, <MoreButton label="更多操作" onClick={() => swipe.current?.show('right')} />)}
    </SwipeAction>
  )
}

/** A plain card of a list with such buttons. */
export const ActionRow = ({ children, ...row }: Props & { children: ReactNode }) => (
  <Swiped {...row}>
    {(onClick, more) => (
      <div className="card ends opens" onClick={onClick}>
        <div>{children}</div>
        {more}
      </div>
    )}
  </Swiped>
)
