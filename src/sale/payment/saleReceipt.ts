/** What a receipt says of a retail sale. */
import { decimal, toThousands } from '../../core/money'
import { linePrice } from '../../members/buyer'
import type { ReceiptValues } from '../../receipts/kind'
import type { StockLine } from '../../stock/records'
import { lineAmount } from '../lineAmount'
import type { BookedOrder, Sale } from './payment'

export function saleReceiptValues({ state, totals, order }: Sale, { orderNo }: BookedOrder): ReceiptValues {
  const { buyer, salesman } = state
  const debt = Math.min(totals.uppaidAmount, 0)
  // The anonymous buyer has no such fields; a member's may be empty.
  const orAbsent = (text?: string | null) => (text === undefined ? '' : text || '--')
  return {
    OrderTypeName: '零售小票',
    OrderNo: orderNo,
    StoreMemberName: buyer.memberName,
    StoreMemberPhone: orAbsent(buyer.phoneNumber),
    StoreMemberAddress: orAbsent(buyer.storeMemberAddress),
    ActualDepositAmount: order.actualDepositAmount,
    SalemanName: salesman.userName,
    SalemanPhone: salesman.phone ?? '',
    CreateTimeStr: order.orderTime.replace(/\.\d+$/, ''),
    MemberTotalAmount: toThousands(decimal(totals.balanceAfter).plus(debt)),
    ActualPayAmount: toThousands(state.paid),
    MemberAmount: toThousands(order.memberAmount),
    AccountDeductibleAmount: toThousands(totals.accountDeductibleAmount),
    TotalAmount: toThousands(totals.retailTotal),
    UppaidAmount: toThousands(totals.uppaidAmount),
    TotalScore: toThousands(order.totalScore),
    PayAmount: toThousands(order.payAmount),
    TotalDiscountAmount: state.discount && toThousands(state.discount),
    MemberTotalScore: toThousands(decimal(buyer.accountScore).plus(order.totalScore)),
    isqrUrl: 'true',
    isremark: 'true',
  }
}

/** A suit has no package. */
const nameOf = ({ goodsName, specPackage }: StockLine) => goodsName + (specPackage ? `[${specPackage}]` : '')

/** The cart as the clerk sees it, suits in one line, then the gifts. */
export function saleReceiptGoods({ state: { lines, gifts, buyer } }: Pick<Sale, 'state'>): ReceiptValues[] {
  const isSold = ({ selectCount }: { selectCount: string | number }) => decimal(selectCount).gt(0)
  const sold = lines.filter(isSold).map(line => {
    const price = linePrice(buyer)
    const marks = `${line.isEnable ? '[禁]' : ''}${line.isLimit ? '[限]' : ''}`
    return {
      GoodsName: marks + nameOf(line),
      Quantity: String(line.selectCount),
      OriginalPrice: decimal(line.retailPrice).toFixed(2),
      goodsPrice: decimal(line[price]).toFixed(2),
      memberAmount: lineAmount(line, price).toFixed(2),
      SpecPackage: line.specPackage ?? '',
    }
  })
  const given = gifts.filter(isSold).map(gift => ({
    GoodsName: nameOf(gift),
    Quantity: String(gift.selectCount),
    OriginalPrice: '赠品',
    goodsPrice: '赠品',
    memberAmount: '0.00',
    SpecPackage: gift.specPackage ?? '',
  }))
  return [...sold, ...given]
}
