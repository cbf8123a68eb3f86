/** A service point's order of a project's goods: whole packages, in yuan, whatever its stock. */
import { toMoney } from '../../core/values/money'
import { lineAmount, sumOfLines } from '../amounts'
import type { PurchaseLine, SubsidyGoods } from '../records'

export type Buyer = Pick<PurchaseLine, 'sourceOrgId' | 'projectId'>

/** What a line does not take over from its goods; all else travels along. */
const leftOut: string[] = [
  'id',
  'goodsType',
  'goodsSubType',
  'registerNumber',
  'registerName',
  'manufacturerName',
  'convertScale',
  'ingredient',
  'goodsPic',
  'comm',
  'qrCode',
  'guidCode',
  'stock',
] satisfies (keyof SubsidyGoods)[]

/** A line of none yet. */
export const purchaseLine = (goods: SubsidyGoods, buyer: Buyer): PurchaseLine => ({
  ...Object.fromEntries(Object.entries(goods).filter(([field]) => !leftOut.includes(field))),
  ...buyer,
  goodsId: goods.id,
  saleConvertScale: goods.convertScale,
  saleUnit: goods.packageUnit,
  saleCount: 0,
  totalAmout: '0.00',
})

/** A goods has one line, and none at a count of 0. */
export function withCount(cart: PurchaseLine[], line: PurchaseLine, saleCount: number): PurchaseLine[] {
  const isIt = ({ goodsId }: PurchaseLine) => goodsId === line.goodsId
  if (saleCount <= 0) return cart.filter(other => !isIt(other))
  const counted = { ...line, saleCount, totalAmout: lineAmount({ ...line, saleCount }).toFixed(2) }
  return cart.some(isIt) ? cart.map(other => (isIt(other) ? counted : other)) : [...cart, counted]
}

/** A cart that has been left for a while, at the prices of now. */
export const asOffered = (cart: PurchaseLine[], offered: SubsidyGoods[], buyer: Buyer): PurchaseLine[] =>
  offered.reduce((lines, goods) => {
    const held = lines.find(({ goodsId }) => goodsId === goods.id)
    return held ? withCount(lines, purchaseLine(goods, buyer), held.saleCount) : lines
  }, cart)

export const purchaseOrder = (
  lines: PurchaseLine[],
  head: Buyer & { orderTime: string; targetOrgId: string; comm: string },
) => ({
  ...head,
  orderType: 0,
  totalAmount: sumOfLines(lines),
  orderRecords: lines.map(({ goodsName: _, ...line }) => ({
    ...line,
    targetOrgId: head.targetOrgId,
    totalAmout: toMoney(line.totalAmout),
  })),
})
