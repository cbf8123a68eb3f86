/*
 * Joins a goods card with a swipe container. The caller's actions become the container's
 * right-hand buttons, and the card's `side` slot gets a button that opens them through a ref.
 */
import { SwipeAction, type SwipeActionRef } from 'antd-mobile'
import { MoreOutline } from 'antd-mobile-icons'
import { type ComponentProps, useRef } from 'react'
import { GoodsCard } from './GoodsCard'
import './GoodsActionCard.css'

export interface RowAction {
  /**
   * Also the key of the button, so it must be unique within a row.
   */
  text: string
  color?: 'primary' | 'danger' | 'warning' | 'weak'
  onClick(): unknown
}

type Props = Omit<ComponentProps<typeof GoodsCard>, 'side'> & { actions: RowAction[] }

/** A goods in a list with buttons behind it, shown by a swipe or by its own button. */
export function GoodsActionCard({ actions, ...card }: Props) {
  const swipe = useRef<SwipeActionRef>(null)
  // Stands after the hook, which has to run at every render even if the actions come or go.
  if (actions.length === 0) return <GoodsCard {...card} />
  return (
    <SwipeAction
      ref={swipe}
      className="goods-action-card"
      rightActions={actions.map(action => ({ key: action.text, ...action }))}
    >
      <GoodsCard
        {...card}
        side={
          <button
            type="button"
            className="icon-button"
            aria-label="更多操作"
            onClick={event => {
              // The card around this button has its own `onClick`; without the stop, opening the
              // actions would also choose the goods.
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
