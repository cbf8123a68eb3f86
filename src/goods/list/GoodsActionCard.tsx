import { SwipeAction, type SwipeActionRef } from 'antd-mobile'
import { MoreOutline } from 'antd-mobile-icons'
import { type ComponentProps, useRef, useState } from 'react'
import { useSubmit } from '../../ui/submit'
import { GoodsCard } from '../GoodsCard'
import './GoodsActionCard.css'

export interface RowAction {
  text: string
  color?: 'primary' | 'danger' | 'warning' | 'weak'
  onClick(): unknown
}

type Props = Omit<ComponentProps<typeof GoodsCard>, 'side'> & { actions: RowAction[] }

/** A goods in a list with buttons behind it, shown by a swipe or by its own button. */
export function GoodsActionCard({ actions, ...card }: Props) {
  const swipe = useRef<SwipeActionRef>(null)
  // A second tap would ask the same question again, over the first, or open the goods beneath it.
  const { submit } = useSubmit()
  // A row that is drawn anew while it slides back may stay open: after an action it begins afresh.
  const [taken, setTaken] = useState(0)
  if (actions.length === 0) return <GoodsCard {...card} />
  return (
    <SwipeAction
      key={taken}
      ref={swipe}
      onAction={() => setTaken(taken + 1)}
      className="goods-action-card"
      rightActions={actions.map(({ text, color, onClick }) => ({
        key: text,
        text,
        color,
        onClick: () => submit(async () => onClick()),
      }))}
    >
      <GoodsCard
        {...card}
        onClick={() => submit(async () => card.onClick?.())}
        side={
          <button
            type="button"
            className="icon-button"
            aria-label="更多操作"
            onClick={event => {
              event.stopPropagation()
              swipe.current?.show('right')
            }}
          >
            <MoreOutline />
          </button>
        }
      />
    </SwipeAction>
  )
}
