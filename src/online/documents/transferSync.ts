/** Goods that the receiving branch of a transfer has to be given first. */
import { words } from '../../core/values/words'
import type { OfferedGoods } from '../addGoods/copiedGoods'
import type { MissingGoods } from './records'

export const missingGoodsText = (missing: MissingGoods[]) =>
  `需同步商品：${missing.map(goods => words`${goods.goodsName}（${goods.specifications}）`).join('、')}。`

const prices = [
  'costPrice',
  'memberPrice',
  'retailPrice',
  'tradePrice',
  'memberDiscount',
  'tradeDiscount',
  'deposit',
] as const

/** Every level keeps its own prices. */
export const syncedGoods = (goods: OfferedGoods) => ({
  ...goods,
  diffFields: (goods.diffFields ?? []).map(level => ({
    ...level,
    goodsPrice: Object.fromEntries(prices.map(name => [name, Reflect.get(level, name) ?? 0])),
  })),
})
