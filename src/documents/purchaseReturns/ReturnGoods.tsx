/*
 * Renders the lines of a purchase return with their subtotals, and passes edits and removals up to
 * the page. The sums come from `computeShoppingCart`, worked out at each render. `priceText` keeps
 * a third decimal: 12.3 equals its rounded value and is formatted, while 12.345 does not and is
 * shown as it is.
 */
import { OrderLine, OrderLines } from '../../cart/OrderLine'
import { decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { computeShoppingCart } from './cartTotals'
import type { ReturnCartLine } from './returnCart'

interface Props {
  /**
   * Their order matters: a line finds its subtotal by its place in this array.
   */
  lines: ReturnCartLine[]
  /**
   * Takes away the subtotal and the unit price, leaving the quantity with its unit.
   */
  hidesPrices?: boolean
  /** The tour's line has none. */
  actions?: Record<'edit' | 'remove', (line: ReturnCartLine) => void>
}

/** A return price may have a third decimal, without which its line would not add up. */
const priceText = (price: number) => (decimal(price).round(2).eq(decimal(price)) ? toThousands(price) : price)

/** What goes back, on the last page of a return. */
export function ReturnGoods({ lines, hidesPrices, actions }: Props) {
  // `ListGoods` is read below by the same index as `lines`, so it must hold one entry per line, in
  // the same order.
  const { ListGoods, Count = 0 } = computeShoppingCart(lines)
  return (
    <>
      <div className="soft">已选择商品({Count}种)</div>
      <OrderLines>
        {lines.map((line, place) => (
          <OrderLine
            key={line.id}
            name={line.goodsname}
            specifications={words`[${line.specifications}]`}
            goods={line}
            amount={
              !hidesPrices && (
                <>
                  <span className="soft">小计：</span>
                  {toThousands(ListGoods[place].tradePrice)} <span className="soft">元</span>
                </>
              )
            }
            count={
              hidesPrices
                ? words`数量：${Number(line.quantity)}${line.packageUnit}`
                : words`${priceText(line.costPrice)} 元/${line.packageUnit} x ${Number(line.quantity)}${line.packageUnit}`
            }
            onEdit={actions && (() => actions.edit(line))}
            onDelete={() => actions?.remove(line)}
          />
        ))}
      </OrderLines>
    </>
  )
}
