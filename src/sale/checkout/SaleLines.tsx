/*
 * Draws the cart of a sale as a list, with the gifts of each line nested beneath it. It holds no
 * state: lines, gifts and prices come in as props, and a tap goes back out through a callback with
 * the line or gift it concerns. A gift is matched to its line by comparing its parent id with the
 * line's id as text, so a gift whose parent is not in the list is not drawn.
 */
import { Button } from 'antd-mobile'
import { EditSOutline, GiftOutline } from 'antd-mobile-icons'
import { DeleteButton, OrderLine, OrderLines } from '../../cart/OrderLine'
import type { GiftLine } from '../../cart/records'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { lineAmount } from '../lineAmount'
import type { CartLine } from '../records'
import type { CheckoutState } from './checkoutState'

interface Props extends Pick<CheckoutState, 'lines' | 'gifts' | 'prices'> {
  /**
   * Leaves out the line amount and puts an empty text where the unit price goes; the count and its
   * unit stay.
   */
  hidesPrices?: boolean
  /** Without it a line is only read. */
  onEdit?(line: CartLine): void
  onDelete(line: CartLine): void
  /**
   * Without it the button for adding a gift is not drawn, while gifts already there can still be
   * edited and deleted.
   */
  onAddGift?(line: CartLine): void
  onEditGift(gift: GiftLine): void
  onDeleteGift(gift: GiftLine): void
}

/** What is sold, each goods with its gifts below it. A tap on a line edits it. */
export function SaleLines({ lines, gifts, prices, hidesPrices, ...on }: Props) {
  // A field name, not an amount. The unit price and `lineAmount` both read it, so the two figures
  // of a line follow the same price.
  const price = prices.line
  return (
    <OrderLines>
      {lines.map(line => (
        <OrderLine
          key={line.id}
          name={line.goodsName}
          specifications={line.specifications}
          goods={line}
          amount={!hidesPrices && toThousands(lineAmount(line, price))}
          count={words`${hidesPrices ? '' : toThousands(line[price])} × ${Number(line.selectCount)}${line.packageUnit}`}
          onEdit={on.onEdit && (() => on.onEdit?.(line))}
          onDelete={() => on.onDelete(line)}
          action={
            on.onAddGift && (
              <Button size="small" fill="none" color="primary" onClick={() => on.onAddGift?.(line)}>
                <GiftOutline /> 添加赠品
              </Button>
            )
          }
        >
          {gifts
            .filter(gift => gift.giftGoodsParentId === String(line.id))
            .map(gift => (
              <div key={gift.id} className="order-gift">
                <button type="button" className="order-gift-body" onClick={() => on.onEditGift(gift)}>
                  <span className="ends">
                    <span>
                      <span className="mark">赠品</span>
                      {gift.goodsName}
                    </span>
                    <span className="order-line-count number">
                      × {Number(gift.selectCount)}
                      {gift.packageUnit} <EditSOutline />
                    </span>
                  </span>
                </button>
                <DeleteButton name={`赠品${gift.goodsName}`} onClick={() => on.onDeleteGift(gift)} />
              </div>
            ))}
        </OrderLine>
      ))}
    </OrderLines>
  )
}
