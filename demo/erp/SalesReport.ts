/*
 * Reports the goods a store has sold in a period, with quantity, weight and amount, once the
 * user's right has been checked. The figures are totalled twice, for the page shown and for all
 * rows that pass the filters.
 */
import type { SalesReportRow } from '../../src/money/reports/records'
import { type Action, only, page } from '../erp'
import { numberOf, sumOf } from '../ledger/amounts'
import { checkRight } from '../ledger/roles'
import { soldGoods } from '../ledger/takings'

/** A litre counts as a kilogram; what is measured otherwise weighs nothing. */
const kilograms: Record<string, number> = { 克: 0.001, 毫升: 0.001, 千克: 1, 升: 1 }

/**
 * Adds up the rows as shown, so weights and amounts are summed after their rounding to text.
 */
function totals(prefix: string, rows: SalesReportRow[]) {
  const sum = (field: keyof SalesReportRow) => sumOf(rows, row => numberOf(row[field]))
  return {
    [`${prefix}Quantity`]: sum('quantity'),
    [`${prefix}Weight`]: sum('weight').toFixed(3),
    [`${prefix}Amount`]: sum('amount').toFixed(2),
  }
}

export const GetPageList: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1006006')
  const rows = soldGoods(world, user.storeId, { startTime: body.bTime, endTime: body.eTime })
    .filter(({ goods }) => goods.goodsName.includes(body.goodsName.trim()))
    .filter(({ goods }) => body.goodsType === 99 || String(goods.goodsType) === body.goodsType)
    .map(({ goods, count, amount }): SalesReportRow => {
      // What one sold package holds, in the spec's unit. Two packages of 10 bottles of 500 毫升
      // weigh 2 × 5000 × 0.001 = 10.000.
      const content = numberOf(goods.baseGoodsCount) * numberOf(goods.specMetering)
      return {
        ...only(goods, 'goodsName', 'specifications', 'packageUnit'),
        quantity: count,
        weight: (count * content * (kilograms[goods.specUnit ?? ''] ?? 0)).toFixed(3),
        amount: amount.toFixed(2),
      }
    })
  const answer = page(rows, body)
  // `total` covers the rows of the page and `allTotal` those of all pages; the prefix keeps their
  // keys apart in one object.
  return { ...answer, dataExtend: { ...totals('total', answer.data as SalesReportRow[]), ...totals('allTotal', rows) } }
}
