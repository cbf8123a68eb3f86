/** The goods that are bound to a crop. A goods is bound and unbound with all its package levels. */
import type { GoodsRecord } from '../../goods/records'
import type { ZeroPriceCropGoodsRecord } from '../records'

export type Binding = ZeroPriceCropGoodsRecord[]

/** A goods and the levels below it in an answer, at any depth. */
export const withLevels = (goods: GoodsRecord): GoodsRecord[] => [goods, ...(goods.children ?? []).flatMap(withLevels)]

export const isBound = (binding: Binding, { id }: GoodsRecord) => binding.some(({ goodsId }) => goodsId === id)

export const bound = (binding: Binding, goods: GoodsRecord): Binding => [
  ...binding,
  ...withLevels(goods)
    .filter(level => !isBound(binding, level))
    .map(({ id }) => ({ goodsId: id })),
]

export const unbound = (binding: Binding, goods: GoodsRecord): Binding =>
  binding.filter(({ goodsId }) => withLevels(goods).every(({ id }) => id !== goodsId))

export const boundIds = (binding: Binding) => [...new Set(binding.map(({ goodsId }) => goodsId))]

export const isSameBinding = (one: string[], other: string[]) =>
  one.length === other.length && one.every(id => other.includes(id))
