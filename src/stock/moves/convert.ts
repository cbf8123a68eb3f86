/** Turning units of one package level into units of another. The higher count is the larger package. */

import type Big from 'big.js'
import type { Check } from '../../core/input/checks'
import { type Amount, decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { GoodsRecord } from '../../goods/records'
import type { StockLine } from '../records'

/** A package level, as far as packing is concerned. */
export type Package = Pick<GoodsRecord, 'packageUnit'> & { baseGoodsCount?: number }

const count = (level: Package) => decimal(level.baseGoodsCount || 1)

/** Opening larger packages, as opposed to filling them. */
export const isUnpacking = (source: Package, target: Package) => count(source).gt(count(target))

const largerFirst = (a: Package, b: Package) => (count(a).gt(count(b)) ? [a, b] : [b, a])

/** Units of the smaller package in one of the larger. */
function convertRatio(source: Package, target: Package): Big {
  const [large, small] = largerFirst(source, target)
  return count(large).div(count(small))
}

/** "1箱=20瓶" */
export function convertRelation(source: Package, target: Package): string {
  const [large, small] = largerFirst(source, target)
  return words`1${large.packageUnit}=${convertRatio(source, target)}${small.packageUnit}`
}

/** Units of the target that a quantity of the source makes; a fraction when it fills no whole package. */
export function convertResult(quantity: Amount, source: Package, target: Package): Big {
  const ratio = convertRatio(source, target)
  return isUnpacking(source, target) ? decimal(quantity).times(ratio) : decimal(quantity).div(ratio)
}

/** Packing fills whole packages only. */
const givesWholeUnits = (quantity: Amount, source: Package, target: Package) =>
  isUnpacking(source, target) || decimal(quantity).mod(convertRatio(source, target)).eq(0)

/** A typed quantity of one level that is to become another, and how much there is of it. */
export interface Converting {
  quantity: string
  source: Package
  target: Package
  stock: number
}

/** The packing screen and the dialog of the pickers each have their own words for too much. */
export const conversionChecks = (tooMuch: string): Check<Converting>[] => [
  [({ quantity }) => quantity === '', '请填写转换数量'],
  [({ quantity, stock }) => decimal(quantity).gt(stock), tooMuch],
  [
    ({ quantity, source, target }) => decimal(quantity).eq(0) || !givesWholeUnits(quantity, source, target),
    '转到商品数需要保证为整数！',
  ],
]

/** A level that can give stock, with what the cart leaves of it. */
export type PackSource = StockLine & { goodsPackQuantity: number }

/** The other levels of a goods that still have stock, in the order of the lines. Their number is the `canPack` of a shortage. */
export function packSources(
  target: Pick<StockLine, 'id' | 'baseGoodsId'>,
  lines: StockLine[],
  cart: { id: string; selectCount: number | string }[],
): PackSource[] {
  const taken = new Map(cart.map(line => [line.id, line.selectCount]))
  return lines
    .filter(line => line.baseGoodsId === target.baseGoodsId && line.id !== target.id)
    .map(line => ({
      ...line,
      goodsPackQuantity: decimal(line.goodsQuantity)
        .minus(taken.get(line.id) ?? 0)
        .toNumber(),
    }))
    .filter(line => line.goodsPackQuantity > 0)
}

/** What a conversion did to the stock of two levels. */
export interface Conversion {
  sourceId: string
  targetId: string
  taken: number
  made: number
}

/** Lines of a list or a cart with the stock that a conversion left. */
export const afterConversion = <Line extends Pick<StockLine, 'id' | 'goodsQuantity'>>(
  lines: Line[],
  { sourceId, targetId, taken, made }: Conversion,
): Line[] =>
  lines.map(line => {
    const change = line.id === sourceId ? -taken : line.id === targetId ? made : 0
    return change ? { ...line, goodsQuantity: decimal(line.goodsQuantity).plus(change).toNumber() } : line
  })
