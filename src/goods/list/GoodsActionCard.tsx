import type { ComponentProps } from 'react'
import { type RowAction, Swiped } from '../../ui/lists/ActionRow'
import { GoodsCard } from '../GoodsCard'
import './GoodsActionCard.css'

type Props = Omit<ComponentProps<typeof GoodsCard>, 'side'> & { actions: RowAction[] }

/** A goods in a list with buttons behind it, shown by a swipe or by its own button. */
export const GoodsActionCard = ({ actions, onClick, ...card }: Props) => (
  <Swiped actions={actions} onOpen={onClick}>
    {(open, more) => <GoodsCard {...card} onClick={open} side={more} />}
  </Swiped>
)
