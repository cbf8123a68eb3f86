/** The receipt of a sale: its kinds, what it says, and its printing. */
import type { Count } from '../../cart/records'
import { decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { isPassing } from '../../members/buyer'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind, ReceiptValues } from '../../receipts/kind'
import { xiaopiaoData_xiaoshou } from '../../receipts/settings'
import { useReceipt } from '../../receipts/useReceipt'
import type { StockLine } from '../../stock/records'
import { lineAmount } from '../lineAmount'
import { type OrderNote, printedNote } from '../note/note'
import type { CartLine } from '../records'
import { isCounted, type Sale } from './order'
import type { BookedOrder } from './payment'

/** What a receipt needs of a sale. */
interface PrintedSale extends Pick<Sale, 'state' | 'totals'> {
  order: Pick<
    Sale['order'],
    'saleGoods' | 'orderTime' | 'memberAmount' | 'payAmount' | 'actualDepositAmount' | 'totalScore'
  > &
    Partial<OrderNote>
}

export interface SaleReceipt extends ReceiptKind {
  /** Printed as the kind of the document. */
  name: string
  /** Values that this kind of order books otherwise than its checkout works them out. */
  ownValues?(sale: PrintedSale): ReceiptValues
}

export const retailReceipt: SaleReceipt = {
  name: '零售小票',
  type: 1,
  // A function, so the stored setting is read whenever it is called and not once when the module
  // loads.
  settings: () => xiaopiaoData_xiaoshou(receiptsKeys.saleXiaopiao.get()),
  priceTitle: '会员价',
  prescription: 'notes',
  debtCopies: 'template',
  bluetoothCall: 'print',
}

/**
 * Takes type, settings and the other fields from the retail receipt, so a change there reaches
 * wholesale too unless it is overridden here.
 */
export const wholesaleReceipt: SaleReceipt = {
  ...retailReceipt,
  name: '批发小票',
  priceTitle: '批发价',
  prescription: 'ordinary',
}

/** Prints the sales of a checkout. */
export function useSaleReceipt(receipt: SaleReceipt) {
  // This is a hook and must run during render; the function it returns can be called later, once
  // the order is booked.
  const print = useReceipt(receipt)
  // The kind's own values are spread last and so replace worked-out ones of the same key. A sale
  // counts as owing only when uppaidAmount is negative and isPassing does not hold for the buyer.
  return (sale: PrintedSale, booked: BookedOrder) =>
    print({
      values: { OrderTypeName: receipt.name, ...saleReceiptValues(sale, booked), ...receipt.ownValues?.(sale) },
      listGoods: saleReceiptGoods(sale),
      remark: sale.state.remark,
      qrUrl: booked.qrUrl,
      owes: sale.totals.uppaidAmount < 0 && !isPassing(sale.state.buyer),
      notes: printedNote(sale.order),
    })
}

function saleReceiptValues({ state, totals, order }: PrintedSale, { orderNo }: BookedOrder): ReceiptValues {
  const { buyer, salesman } = state
  // Zero or negative, so that change handed back never raises the printed balance: with
  // balanceAfter 100, an uppaidAmount of -20 prints 80, while one of 5 still prints 100.
  const debt = Math.min(totals.uppaidAmount, 0)
  // The anonymous buyer has no such fields; a member's may be empty.
  const orAbsent = (text?: string | null) => (text === undefined ? '' : text || '--')
  // A trailing fraction is cut from the order time, so a time ending in "10:20:30.123" ends in
  // "10:20:30". The printed score is the buyer's score plus what this order earns, which holds
  // only while accountScore is the score from before the sale.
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
const nameOf = ({ goodsName, specPackage, goodsSuitList }: StockLine & Pick<CartLine, 'goodsSuitList'>) =>
  goodsSuitList ? goodsName : words`${goodsName}[${specPackage}]`

/** The cart as the clerk sees it, suits in one line, then the gifts. */
function saleReceiptGoods({
  state: { lines, gifts, prices },
  order,
}: Pick<PrintedSale, 'state' | 'order'>): ReceiptValues[] {
  // The same goods may be both sold and given, so the id alone is not enough. A cart line may lack
  // isGift, hence the Boolean; the order's own flag is compared strictly.
  const cropOf = ({ id, isGift }: StockLine) =>
    order.saleGoods.find(goods => goods.goodsId === id && goods.isGift === Boolean(isGift))?.useMedication
  // Codes are cut to the selected count first and made unique afterwards: with a count of 2, the
  // codes A, A, B print just A. A line without codes prints an empty string.
  const described = (line: StockLine & { selectCount: Count; qrCodeList?: string[] }, marks = '') => ({
    GoodsName: marks + nameOf(line),
    goodsName: marks + line.goodsName,
    registerNumber: line.registerNumber ?? '',
    qrCodeList: [...new Set(line.qrCodeList?.slice(0, Number(line.selectCount)))].join(),
    Quantity: String(line.selectCount),
    SpecPackage: line.specPackage ?? '',
    useMedication: cropOf(line) ?? '',
  })
  // A line with both flags is marked "[禁][限]" before its name. The field named by prices.line
  // supplies both the unit price and the amount, so the two columns agree.
  const sold = lines.filter(isCounted).map(line => ({
    ...described(line, `${line.isEnable ? '[禁]' : ''}${line.isLimit ? '[限]' : ''}`),
    OriginalPrice: decimal(line.retailPrice).toFixed(2),
    goodsPrice: decimal(line[prices.line]).toFixed(2),
    memberAmount: lineAmount(line, prices.line).toFixed(2),
  }))
  // Gifts show a word in place of both prices and an amount of 0.00, so they add nothing to the
  // printed amounts.
  const given = gifts.filter(isCounted).map(gift => ({
    ...described(gift),
    OriginalPrice: '赠品',
    goodsPrice: '赠品',
    memberAmount: '0.00',
  }))
  return [...sold, ...given]
}
