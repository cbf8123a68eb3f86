/** The four ways in which a goods comes and goes, as its trade records show them. */
import { sumOf, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { GoodsTradeRecord } from '../records'

export interface TradeKind {
  title: string
  url: string
  /** Shows the whole document. */
  documentPage: string
  party: { field: 'storeSupplierName' | 'storeMemberName'; label: string }
  /** What the record is about in one figure, for the list. */
  mainAmount: string
  /** The amounts of the detail, by field and label. */
  amounts: [field: string, label: string][]
  /** Fields that make up the total of a return. */
  total?: [string, string]
}

const supplier = { field: 'storeSupplierName', label: '供应商' } as const
const member = { field: 'storeMemberName', label: '客户' } as const

export const tradeKinds = {
  purchase: {
    title: '进货记录',
    url: '/Api/Goods/GoodsPurchase',
    documentPage: 'jinhuo_jinhuodanju_xiangqing',
    party: supplier,
    mainAmount: 'payAmount',
    amounts: [
      ['payAmount', '应付金额'],
      ['costPrice', '进货单价'],
      ['discountAmount', '优惠金额'],
      ['goodsCostAmount', '商品成本'],
      ['totalAmount', '总金额'],
    ],
  },
  purchaseReturn: {
    title: '进货退货',
    url: '/Api/Goods/GoodsReturn',
    documentPage: 'jinhuo_tuihuodanju_xiangqing',
    party: supplier,
    mainAmount: 'payAmount',
    amounts: [
      ['payAmount', '应退金额'],
      ['returnAccountAmount', '退回账户'],
      ['actualAmount', '实退金额'],
      ['goodsRetrunPrice', '退货单价'],
      ['discountAmount', '优惠金额'],
      ['goodsCostAmount', '商品成本'],
    ],
    total: ['returnAccountAmount', 'actualAmount'],
  },
  sale: {
    title: '销售记录',
    url: '/Api/Goods/GoodsSale',
    documentPage: 'xiaoshou_xiaoshoudanju_xq',
    party: member,
    mainAmount: 'memberAmount',
    amounts: [
      ['memberAmount', '销售金额'],
      ['goodsPrice', '销售单价'],
      ['totalDiscountAmount', '优惠金额'],
      ['goodsCostAmount', '商品成本'],
      ['grossProfit', '毛利'],
    ],
  },
  saleReturn: {
    title: '销售退货',
    url: '/Api/Goods/GoodsSaleReturn',
    documentPage: 'xiaoshou_tuihuodanju_xq',
    party: member,
    mainAmount: 'goodsSaleAmount',
    amounts: [
      ['actualReturnAmount', '实退金额'],
      ['goodsCostAmount', '商品成本'],
      ['goodsSaleAmount', '销售金额'],
      ['returnAccountAmount', '退回账户'],
    ],
    total: ['actualReturnAmount', 'returnAccountAmount'],
  },
} satisfies Record<string, TradeKind>

export const partyOf = ({ party }: TradeKind, record: GoodsTradeRecord) =>
  record[party.field] || (party === member ? '匿名用户' : '')

/** Among purchases the server may list a refund, which belongs to a return. */
export function documentPageOf(kind: TradeKind, { storeMemberTypeName }: GoodsTradeRecord): string {
  const isRefund = kind.party === supplier && ['退款单', '进货退款预留'].includes(storeMemberTypeName ?? '')
  return (isRefund ? tradeKinds.purchaseReturn : kind).documentPage
}

/** Every amount of a trade with a supplier tells the purchase price; of a sale, only cost and profit do. */
export const tellsCost = ({ party }: TradeKind, field: string) =>
  party === supplier || ['goodsCostAmount', 'grossProfit'].includes(field)

/** The lines of the detail: label and value. */
export function tradeLines(kind: TradeKind, record: GoodsTradeRecord, showsCost?: boolean): [string, string][] {
  const isShown = (field: string) => showsCost || !tellsCost(kind, field)
  const amounts = kind.amounts.filter(([field]) => isShown(field))
  const total = kind.total?.every(isShown) && kind.total
  return [
    [kind.party.label, partyOf(kind, record)],
    ['单据编号', record.orderNo],
    ['商品属性', record.goodsAttribute ?? ''],
    ['规格/包装', record.specPackage],
    ['数量', words`${record.quantity}`],
    ...amounts.map(([field, label]): [string, string] => [label, `${toThousands(record[field])} 元`]),
    ...(total ? [['合计', `${toThousands(sumOf(total.map(field => record[field])))} 元`] as [string, string]] : []),
    ['时间', record.strCreateTime],
  ]
}
