/** The receipts of a subsidised sale and of its return. The programme fixes their layout: no template has a say. */
import type { StoreRecord } from '../account/records'
import { toMoney } from '../core/values/money'
import { words } from '../core/values/words'
import { packageText } from '../goods/packageText'
import type { PrintItem } from '../receipts/records'
import { cartTotal, isByPackage, priceFigure, sumOfSettled, withAmounts } from './amounts'
import type { SettledLine, Sold, SubsidySaleOrder } from './records'

/**
 * Line is a parameter because a sale arrives with bare quantities, whereas a return already
 * carries the yuan of each line.
 */
export interface Slip<Line = Sold> {
  farmer: Pick<SubsidySaleOrder, 'name' | 'contactInformation'>
  /** In yuan, with the quantities that were sold or taken back. */
  lines: Line[]
  store: StoreRecord
  comm: string
  time: string
}

/** What is known of it before it is printed. */
export type SlipFacts<Line = Sold> = Omit<Slip<Line>, 'store' | 'time'>

/**
 * Null and undefined print as empty text. The extras are spread last, so they can override IsShow
 * and IsCustom.
 */
const item = (Key: string, Value: string | null | undefined, Sort: number, more?: Partial<PrintItem>): PrintItem => ({
  Key,
  Value: Value ?? '',
  Sort,
  IsCustom: false,
  IsShow: true,
  ...more,
})

/**
 * A hidden row is still sent with its value and place; only its flag differs.
 */
const hidden = { IsShow: false }

/**
 * All that differs between the two receipts. Rows, their order and the fixed values are shared in
 * receipt().
 */
interface Wording {
  title: string
  kind: string
  number: string
  /**
   * These two headings stand between the goods name and the price, so they must match the order of
   * saleCount and saleUnit in each row.
   */
  columns: [count: string, unit: string]
  totals: [listed: string, paid: string]
  price(line: Sold): string | number
}

/**
 * Expects lines whose amounts are settled and a total that belongs to them, since it adds up
 * nothing itself. The same total fills both the listed and the paid row, and figures that do not
 * apply are printed as '--' or zero.
 */
function receipt(wording: Wording, { farmer, lines, store, comm, time }: Slip<SettledLine>, total: number) {
  return {
    styleEntity: { Title: words`${store.name}${wording.title}`, FontSize: 12 },
    HeaderList: [
      item('单据类型', wording.kind, 1),
      item(wording.number, '--', 2),
      item('客户姓名', farmer.name, 3),
      item('单据日期', time, 4),
      item('客户电话', farmer.contactInformation, 5, hidden),
      item('业务员', '--', 6),
      item('业务员电话', '--', 7, hidden),
    ],
    BodyList: {
      BodyList: [
        ['商标名', ...wording.columns, '单价', '小计(元)'],
        ...lines.map(line => [
          words`${line.goodsName}[${packageText(line)}]`,
          words`${line.saleCount}`,
          words`${line.saleUnit}`,
          wording.price(line),
          line.totalAmout.toFixed(2),
        ]),
      ],
    },
    FooterList: [
      item(wording.totals[0], total.toFixed(2), 1),
      item('会员价总计', '--', 2),
      item('优惠金额', '--', 2),
      item('优惠后金额', '--', 3, hidden),
      item('账户抵扣金额', '--', 4),
      item(wording.totals[1], total.toFixed(2), 5),
      item('欠款/找零', '0.00', 6),
      item('账户余额', '0.00', 7),
      item('本次积分', '0.00', 8),
      item('累计积分', '0.00', 9),
      item('服务电话', store.contactInformation, 10),
      item('结束语', '谢谢光顾，欢迎下次光临！', 11, { IsCustom: true }),
      item('备注信息', comm || '无', 12),
    ],
    recipelList: [],
    pestInfo: null,
    qrUrl: null,
  }
}

const sale: Wording = {
  title: '补贴销售小票',
  kind: '补贴零售小票',
  number: '销货单号',
  columns: ['数量', '销售单位'],
  totals: ['原价总计', '实付金额'],
  price: priceFigure,
}

const saleReturn: Wording = {
  title: '补贴退货小票',
  kind: '补贴退货小票',
  number: '退货单号',
  columns: ['退货数量', '单位'],
  totals: ['退款总计', '实退金额'],
  // A line sold by the package shows the package price as it stands; one sold by its spec unit has
  // its price worked out by priceFigure.
  price: line => (isByPackage(line) ? toMoney(line.goodsPrice) : priceFigure(line)),
}

/**
 * The total is taken first and then handed to withAmounts as well as to the receipt, so the line
 * amounts and the printed total start from one figure.
 */
export function constructPrintData(slip: Slip) {
  const total = cartTotal(slip.lines)
  return receipt(sale, { ...slip, lines: withAmounts(slip.lines, total) }, total)
}

/**
 * The lines already carry their refunds in totalAmout, so these are summed as they are. Working
 * them out again from price and quantity could differ by a fen from what was paid back.
 */
export const constructReturnPrintData = (slip: Slip<SettledLine>) => receipt(saleReturn, slip, sumOfSettled(slip.lines))
