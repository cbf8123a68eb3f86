/** What a receipt says of a counter sale. */
import type { Count } from '../../cart/records'
import { decimal, toThousands } from '../../core/values/money'
import type { ReceiptValues } from '../../receipts/kind'
import type { StockLine } from '../../stock/records'
import { lineAmount } from '../lineAmount'
import type { OrderNote } from '../note/note'
import { isCounted, type Sale } from './order'
import type { BookedOrder } from './payment'

/** What a receipt needs of a sale. */
export interface PrintedSale extends Pick<Sale, 'state' | 'totals'> {
  order: Pick<
    Sale['order'],
    'saleGoods' | 'orderTime' | 'memberAmount' | 'payAmount' | 'actualDepositAmount' | 'totalScore'
  > &
    Partial<OrderNote>
}

export function saleReceiptValues({ state, totals, order }: PrintedSale, { orderNo }: BookedOrder): ReceiptValues {
  const { buyer, salesman } = state
  const debt = Math.min(totals.uppaidAmount, 0)
  // The anonymous buyer has no such fields; a member's may be empty.
  const orAbsent = (text?: string | null) => (text === undefined ? '' : text || '--')
  return {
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
    UppaidAmount: toThousands(totals.changeOrDebt),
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
export function saleReceiptGoods({
  state: { lines, gifts, prices },
  order,
}: Pick<PrintedSale, 'state' | 'order'>): ReceiptValues[] {
  const cropOf = ({ id, isGift }: StockLine) =>
    order.saleGoods.find(goods => goods.goodsId === id && goods.isGift === Boolean(isGift))?.useMedication
  const described = (line: StockLine & { selectCount: Count; qrCodeList?: string[] }, marks = '') => ({
    GoodsName: marks + nameOf(line),
    goodsName: marks + line.goodsName,
    registerNumber: line.registerNumber ?? '',
    qrCodeList: [...new Set(line.qrCodeList?.slice(0, Number(line.selectCount)))].join(),
    Quantity: String(line.selectCount),
    SpecPackage: line.specPackage ?? '',
    useMedication: cropOf(line) ?? '',
  })
  const sold = lines.filter(isCounted).map(line => ({
    ...described(line, `${line.isEnable ? '[禁]' : ''}${line.isLimit ? '[限]' : ''}`),
    OriginalPrice: decimal(line.retailPrice).toFixed(2),
    goodsPrice: decimal(line[prices.line]).toFixed(2),
    memberAmount: lineAmount(line, prices.line).toFixed(2),
  }))
  const given = gifts.filter(isCounted).map(gift => ({
    ...described(gift),
    OriginalPrice: '赠品',
    goodsPrice: '赠品',
    memberAmount: '0.00',
  }))
  return [...sold, ...given]
}
