/*
 * Shows the supplier and the goods of a purchase order. Both parts hold no state: they draw what
 * the order contains and hand each click back to the page that owns it. Line amounts come from the
 * cart totals, worked out again at each drawing.
 */
import { Button } from 'antd-mobile'
import { CalendarOutline, GiftOutline } from 'antd-mobile-icons'
import { OrderLine, OrderLines, PartnerButton } from '../../cart/OrderLine'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { SupplierChoice } from '../../stock/records'
import { Balance } from '../../ui/Balance'
import { unitOf } from '../cart'
import { jinhuoShoppingCart } from '../cartTotals'
import type { DatedLine } from '../records'
import './OrderGoods.css'

interface SupplierProps {
  supplier?: SupplierChoice
  /**
   * The balance appears by default once a supplier is chosen; this keeps it off.
   */
  hidesBalance?: boolean
  onClick(): void
}

export const OrderSupplier = ({ supplier, hidesBalance, onClick }: SupplierProps) => (
  <PartnerButton
    name={
      <>
        <span className="soft">供应商</span> {supplier ? supplier.supplierName : '请选择'}
      </>
    }
    note={
      supplier &&
      !hidesBalance && (
        <>
          余额 <Balance amount={supplier.accountAmount} /> 元
        </>
      )
    }
    onClick={onClick}
  />
)

/**
 * Each handler gets the very object from `lines`, not a copy, since the order screen finds the
 * line to change by identity.
 */
type LineActions = Record<'edit' | 'remove' | 'pickDate' | 'addGift', (line: DatedLine) => void>

/** What is bought and given, each line with its production date. The tour's lines have no `actions`. */
export function OrderGoods({ lines, actions }: { lines: DatedLine[]; actions?: LineActions }) {
  // ListGoods is read by the same index as `lines`, so the totals must keep both order and length.
  const { ListGoods, Count = 0 } = jinhuoShoppingCart(lines)
  // The index is the key because a gift and a bought line may share a goods id. A gift can be
  // removed and dated, but offers no edit and no further gift. Without `actions` the buttons still
  // show and do nothing.
  return (
    <>
      <div className="soft">已选择商品({Count}种)</div>
      <OrderLines>
        {lines.map((line, place) => (
          <OrderLine
            key={place}
            name={words`${line.goodName}${line.isGift ? '（赠品）' : ''}`}
            specifications={words`[${line.specifications}]`}
            goods={line}
            amount={
              <>
                <span className="soft purchase-line-label">小计：</span>
                {toThousands(ListGoods[place].tradePrice)} <span className="soft purchase-line-label">元</span>
              </>
            }
            count={`${toThousands(line.costPrice)} 元/${unitOf(line)} x ${Number(line.number)}${unitOf(line)}`}
            onEdit={line.isGift ? undefined : () => actions?.edit(line)}
            onDelete={() => actions?.remove(line)}
          >
            <div className="purchase-line-foot">
              <Button size="small" fill="none" color="primary" onClick={() => actions?.pickDate(line)}>
                <CalendarOutline /> {line.expirationStartDate ? `生产日期：${line.expirationStartDate}` : '生产日期'}
              </Button>
              {!line.isGift && (
                <Button size="small" fill="none" color="primary" onClick={() => actions?.addGift(line)}>
                  <GiftOutline /> 添加赠品
                </Button>
              )}
            </div>
          </OrderLine>
        ))}
      </OrderLines>
    </>
  )
}
