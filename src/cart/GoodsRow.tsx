/** A goods in a picker, and the controls that it is put together from. */
import { AddOutline, MinusOutline } from 'antd-mobile-icons'
import { Children, type ComponentProps, type ReactNode } from 'react'
import { type Amount, decimal } from '../core/values/money'
import { GoodsMarks, GoodsPicture } from '../goods/GoodsCard'
import './GoodsRow.css'

interface Props {
  name: string
  /** The record whose marks stand before the name. */
  goods: ComponentProps<typeof GoodsMarks>['goods']
  /** Its address. A goods without one leaves the room to its text. */
  picture?: string | null
  /** It cannot be picked as it is. */
  isDimmed?: boolean
  /** A tap on the goods itself. */
  onOpen(): void
  /** Buttons about its packages. */
  packages?: ReactNode
  stepper: ReactNode
  /** Its package and stock, an element for each. */
  facts?: ReactNode
  /** Its prices, beginning with the one that counts. */
  children: ReactNode
}

export function GoodsRow(props: Props) {
  const { name, goods, picture, isDimmed, onOpen, stepper, facts } = props
  // Some rows have no price to show, or no button, and keep no line for it.
  const prices = Children.toArray(props.children)
  const packages = Children.toArray(props.packages)
  return (
    <div className={packages.length ? 'card goods-row with-packages' : 'card goods-row'}>
      <button type="button" className={isDimmed ? 'goods-row-goods dimmed' : 'goods-row-goods'} onClick={onOpen}>
        <span>
          <GoodsMarks goods={goods} />
          <b>{name}</b>
        </span>
        {picture && <GoodsPicture address={picture} />}
        {facts && <span className="soft number facts-line">{facts}</span>}
        {prices.length > 0 && <span className="soft number facts-line">{prices}</span>}
      </button>
      {packages.length > 0 && <div className="goods-row-packages">{packages}</div>}
      {stepper}
    </div>
  )
}

/** Offers the other package levels. */
export const PackageButton = ({ name, onClick }: { name: string; onClick(): void }) => (
  <button type="button" aria-label={`${name}选择包装`} onClick={onClick}>
    选择包装
  </button>
)

/** Plus; and minus with the count while the goods is in the cart. What a step is, the picker's rule says. */
export const Stepper = (props: { name: string; count?: Amount; onPlus(): void; onMinus(): void }) => (
  <div className="goods-row-count">
    {props.count !== undefined && (
      <>
        <button type="button" aria-label={`减少${props.name}`} onClick={props.onMinus}>
          <MinusOutline />
        </button>
        <output className="number">{decimal(props.count).toNumber()}</output>
      </>
    )}
    <button type="button" className="add" aria-label={`增加${props.name}`} onClick={props.onPlus}>
      <AddOutline />
    </button>
  </div>
)
