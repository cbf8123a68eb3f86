import { Badge, Button } from 'antd-mobile'
import { ShopbagOutline } from 'antd-mobile-icons'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { confirm, toast } from '../core/tell'
import { type Amount, decimal, sumOf, toThousands } from '../core/values/money'
import { words } from '../core/values/words'
import { GoodsMarks } from '../goods/GoodsCard'
import { RowButton, TitleButton } from '../ui/buttons'
import { amountOf, type LineFacts, totalOf } from './lines'
import './Cart.css'

/** How the price of a piece and a sum are written. */
export type Currency = Record<'price' | 'sum', (amount: Amount) => string>

const yuan: Currency = { price: amount => `${toThousands(amount)}元`, sum: amount => `￥${toThousands(amount)}` }

/** A cart as its picker hands it to the widgets: the lines, how one is read, and what the clerk may do. */
export interface Cart<Line> {
  lines: Line[]
  /** The heading of its lines, the button that clears them, the one that goes on, and what an empty one says to a tap. */
  labels?: { title: string; clear: string; next?: string; empty?: string }
  /** Yuan unless given. */
  currency?: Currency
  /** Only counts are shown, to a store that may not see what goods cost. */
  hidesPrices?: boolean
  /** Where it is not the sum of prices times counts. */
  total?: Amount
  /** With it the way on is offered to an empty cart too, and says this. */
  emptyMsg?: string
  read(line: Line): LineFacts
  /** A line is edited in a dialog, or by a control of its own. */
  edit?(line: Line): void
  stepper?(line: Line): ReactNode
  del(line: Line): void
  clear(): void
  /** "下一步"; only offered while there are lines. */
  next(): void
}

export const cartLabels = { title: '商品清单', clear: '清空购物车' }

export const mayClearCart = () => confirm('您确认要清空购物车吗?', { destroys: true })

/** Whether the lines are laid open: never those of an empty cart. */
export function useCartOpening({ lines, labels }: Pick<Cart<unknown>, 'lines' | 'labels'>) {
  const [isOpen, setOpen] = useState(false)
  const isEmpty = lines.length === 0
  const close = () => setOpen(false)
  useEffect(close, [isEmpty])
  return { isOpen, close, toggle: () => (isEmpty ? toast(labels?.empty ?? '没有添加任何商品') : setOpen(!isOpen)) }
}

/** Brings into sight what was just taken. It is the last line; more of a goods moves nothing, or the next tap would miss. */
function useTakenInSight(count: number) {
  const list = useRef<HTMLUListElement>(null)
  const before = useRef(count)
  useEffect(() => {
    // A cart that was kept comes as a whole.
    if (before.current > 0 && count > before.current)
      list.current!.lastElementChild!.scrollIntoView({ block: 'nearest' })
    before.current = count
  }, [count])
  return list
}

export function CartLines<Line>({ cart }: { cart: Cart<Line> }) {
  const list = useTakenInSight(cart.lines.length)
  return (
    <section className="picker-cart" aria-label="购物车">
      <header className="ends">
        <b>{cart.labels?.title ?? '已选商品'}</b>
        {cart.lines.length > 0 && <TitleButton onClick={cart.clear}>{cart.labels?.clear ?? '清空'}</TitleButton>}
      </header>
      {cart.lines.length === 0 && <p className="soft">{cart.labels?.empty ?? '点击商品右侧的加号添加'}</p>}
      <ul ref={list}>
        {cart.lines.map((line, index) => (
          <CartEntry
            key={index}
            facts={cart.read(line)}
            currency={cart.currency}
            hidesPrices={cart.hidesPrices}
            stepper={cart.stepper?.(line)}
            onEdit={() => cart.edit?.(line)}
            onDelete={() => cart.del(line)}
          />
        ))}
      </ul>
    </section>
  )
}

interface EntryProps {
  facts: LineFacts
  currency?: Currency
  hidesPrices?: boolean
  stepper?: ReactNode
  onEdit(): void
  onDelete(): void
}

const CartEntry = ({ facts, currency = yuan, hidesPrices, stepper, onEdit, onDelete }: EntryProps) => (
  <li>
    <div className="picker-cart-name">
      {facts.isGift && <span className="mark">赠品</span>}
      {facts.goods && <GoodsMarks goods={facts.goods} />}
      {facts.name}
      {facts.specifications && <span className="soft">（{facts.specifications}）</span>}
    </div>
    <div className="soft number">
      {!hidesPrices && words`${currency.price(facts.price)}/${facts.unit} `}× {decimal(facts.count).toNumber()}
      {facts.unit}
    </div>
    <div className="picker-cart-foot">
      <span className="price">{!hidesPrices && `小计：${currency.price(facts.amount ?? amountOf(facts))}`}</span>
      {stepper}
      {!facts.isGift && !stepper && <RowButton text="编辑" onClick={onEdit} />}
      <RowButton text="删除" onClick={onDelete} />
    </div>
  </li>
)

/** The number of lines and their total, always in sight, and the way on. */
export function CartBar<Line>({
  cart: { lines, read, next, total: reckoned, emptyMsg, labels, currency = yuan, hidesPrices },
  onOpen,
}: {
  cart: Cart<Line>
  onOpen(): void
}) {
  const facts = lines.map(line => read(line))
  const total = hidesPrices ? `${sumOf(facts.map(line => line.count))}件` : currency.sum(reckoned ?? totalOf(facts))
  return (
    <div className="cart-bar">
      <button type="button" className="cart-bar-total" onClick={onOpen}>
        <span className="only-read-out">查看购物车</span>
        {/* A new key at each change shakes the bag. */}
        <span key={total} className={lines.length ? 'cart-bar-bag shaken' : 'cart-bar-bag'}>
          <Badge content={lines.length || null}>
            <ShopbagOutline />
          </Badge>
        </span>
        <span className="soft">{hidesPrices ? '合计数量：' : '合计：'}</span>
        <span className="price">{total}</span>
      </button>
      <Button
        color="primary"
        size="large"
        disabled={lines.length === 0 && !emptyMsg}
        onClick={lines.length === 0 ? () => toast(emptyMsg ?? '') : next}
      >
        {labels?.next ?? '下一步'}
      </Button>
    </div>
  )
}
