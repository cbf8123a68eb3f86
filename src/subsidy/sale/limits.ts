/** What quota and stock allow. A line is always counted in the place of the one that it replaces. */
import type { Check } from '../../core/input/checks'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import {
  cartTotal,
  countPerMu,
  isByPackage,
  isLargeUnit,
  isSmallUnit,
  quantityRule,
  sum,
  unitWeight,
  weightOf,
  withoutDust,
} from '../amounts'
import type { SubsidyCartLine } from '../records'
import { cartOf, isSameLine, type Sale } from './sale'

const linesBeside = (sale: Sale, line: SubsidyCartLine) => cartOf(sale).filter(other => !isSameLine(other, line))

export const dosageOf = ({ saleModel }: Sale, goods: { id: string }) =>
  saleModel?.farmerGoods?.find(({ goodsId }) => goodsId === goods.id)

/** Why the farmer's quota refuses a line; nothing where it passes. */
export function checkSaleModel(sale: Sale, line: SubsidyCartLine): string | undefined {
  const told = sale.saleModel?.subsidyQuoat ?? ''
  if (told === '') return undefined
  const quota = toMoney(told)
  const lines = [...linesBeside(sale, line), line]

  /** Each line has the whole field. */
  function areaRefusal(checked: SubsidyCartLine) {
    const dosage = dosageOf(sale, checked)
    if (!dosage || withoutDust(toMoney(checked.saleCount) - countPerMu(dosage, checked) * quota) <= 0) return []
    return [
      words`当前销售数量超过每亩补贴可用额度，可用额度为${told}亩，该商品每亩可用${dosage.useDosage}${dosage.useUnit}`,
    ]
  }

  switch (String(sale.project?.subsidiesType)) {
    case '0':
      return cartTotal(lines) > quota ? `当前销售金额超过补贴金额限制，可用额度为${told}元` : undefined
    case '1':
      return lines.flatMap(areaRefusal).pop()
    case '2':
      return withoutDust(sum(lines.map(weightOf)) / 1000) > quota
        ? `当前销售商品重量超过可用额度，可用额度为${told}千克/升`
        : undefined
  }
}

/** The most of a line's unit that the point's stock allows, in whole ones. */
export function stockLimit(sale: Sale, line: SubsidyCartLine): number {
  if (!isByPackage(line) && !isSmallUnit(line.specUnit) && !isLargeUnit(line.specUnit)) return 0
  // A package of unknown content cannot be weighed.
  if (unitWeight(line) === 0) return Math.trunc(toMoney(line.stock))
  const taken = linesBeside(sale, line).filter(({ id }) => id === line.id)
  return Math.trunc(withoutDust((toMoney(line.stockNew) - sum(taken.map(weightOf))) / unitWeight(line)))
}

/** What is asked of a line once the quota has passed it. */
export const lineChecks = (sale: Sale): Check<SubsidyCartLine>[] => [
  [line => toMoney(line.saleCount) < quantityRule(line.saleUnit).least, '当前销售数量最小销售单位为100'],
  [line => toMoney(line.saleCount) > stockLimit(sale, line), '当前销售商品库存不足，请查看库存是否足够'],
]
