/** What the reports are answered; money in yuan. A branch that may not see costs gets neither them nor profits. */
import type { Amount } from '../../core/values/money'

type Text = string | null
/** Shown as it comes. */
type Figure = number | string | null

/** The store's trade in a time frame. */
export interface SalesStatistics {
  salesProfit: number | null
  totalSales: number | null
  /** Sales less returns. */
  totalActualSales: number | null
  /** Number of sales documents. */
  actualSalesVolume: number | null
  salesReturnAmount: number | null
  totalPurchaseCost: number | null
  actualPurchaseCost: number | null
  /** Number of purchase documents. */
  actualQuantityPurchased: number | null
  /** Of the goods sent back to suppliers. */
  amountOfGoodsReturned: number | null
}

/** One sale with what it earned. */
export interface GrossProfitRow {
  id: string
  orderNo?: Text
  memberName?: Text
  createTimeString?: Text
  /** Before the discount; `payAmount` is what was charged. */
  totalAmount?: Amount
  payAmount?: Amount
  totalGoodsCostAmount?: Amount
  profit?: Amount
}

export interface MemberMoneyStatistics {
  /** Received, and left owing. */
  money: number | null
  notMoney: number | null
  /** Paid ahead by members, and taken from that. */
  accountAmount: number | null
  accountDeductibleAmount: number | null
  totalDiscountAmount: number | null
  giftCount: number | null
}

/** What was sold of one goods; the weight in kilograms. */
export interface SalesReportRow {
  goodsName?: Text
  specifications?: Text
  packageUnit?: Text
  quantity?: Figure
  weight?: Figure
  amount?: Figure
}

/** Of the page just loaded, and of all pages. */
export type SalesReportTotals = Record<`${'total' | 'allTotal'}${'Quantity' | 'Weight' | 'Amount'}`, Figure>

/** One change of the store's funds. */
export interface PurseEntry {
  /** The document that caused it; one document may cause several. */
  orderId?: Text
  orderNumber?: Text
  serialNumber?: Text
  billTypeName?: Text
  beginTotalMoney?: Amount
  /** Negative for a decrease. */
  money?: Amount
  endTotalMoney?: Amount
  createTimeStr?: Text
  remark?: Text
}

export interface PurseType {
  label: string
  value: number | string
}

/** A file that the server has built from the purchases (`type` 1) or the sales (2) of some days. */
export interface ElectronicAccountRecord {
  id: string
  title?: Text
  type?: number | null
  createName?: Text
  createTimeStr?: Text
  url?: Text
}

export interface SalesmanRow {
  salesmanId: string
  userName?: Text
  identity?: Text
  orderNum?: Figure
  saleMoney?: Amount
  /** For each order. */
  saleOneMoney?: Amount
}

/** One line of a salesman's sale. */
export interface SalesmanLine {
  id: string
  orderNo?: Text
  memberNameStr?: Text
  createTimeStr?: Text
  quantity?: Amount
  actualPayAmount?: Amount
}

export interface AnalysedGoods {
  goods_name?: Text
  register_name?: Text
  sales?: Figure
  /** Both for one unit. */
  cost?: Figure
  profit?: Figure
  /** How it compares with the average, in parts separated by ",". */
  label?: Text
}

export interface Analysis {
  total?: Record<'total_sales' | 'total_pay' | 'total_cost' | 'total_profit', Figure> | null
  /** Absent where nothing was sold. */
  label_data?: AnalysedGoods[] | null
  /** With the whole profit of each goods, the best first. */
  profit_data?: Pick<AnalysedGoods, 'goods_name' | 'register_name' | 'profit'>[] | null
  /** How many goods bear each label. */
  label_total?: { label?: Text; total?: Figure }[] | null
}
