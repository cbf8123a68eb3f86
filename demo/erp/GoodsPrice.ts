import type { GoodsRecord } from '../../src/goods/records'
import { type Action, ok } from '../erp'
import { yuan } from '../ledger/amounts'
import { catalogueOf, goodsById, levelsOf } from '../ledger/goods'
import { refuse } from '../refuse'

const priceRecord = (goods: GoodsRecord) => ({
  id: `price-${goods.id}`,
  goodsId: goods.id,
  packageLevel: goods.packageLevel,
  costPrice: goods.costPrice,
  retailPrice: goods.retailPrice,
  memberPrice: goods.memberPrice,
  memberDiscount: goods.memberDiscount,
  tradePrice: goods.tradePrice,
  tradeDiscount: goods.tradeDiscount,
  deposit: goods.deposit,
})

/** The prices of the smallest level, and in `price` those of every level. */
export const Info: Action = ({ world, query }) => {
  const id = query.get('basegoodsid') ?? ''
  return ok({ ...priceRecord(goodsById(world, id)), price: levelsOf(world, id).map(priceRecord) })
}

export const Edit: Action = ({ world, body }) => {
  const goods = goodsById(world, String(body.id).replace('price-', ''))
  for (const name of ['retailPrice', 'memberPrice', 'memberDiscount', 'tradePrice', 'tradeDiscount'] as const) {
    const amount = Number(body[name])
    if (body[name] === '' || !(amount >= 0)) refuse('价格不正确')
    goods[name] = amount
  }
  return ok()
}

export const UnifieEdit: Action = ({ world, user, query }) => {
  const discount = Number(query.get('discount'))
  if (!(discount > 0 && discount <= 10)) refuse('折扣不正确')
  const pair = query.get('discountType') === '1' ? 'member' : 'trade'
  for (const goods of catalogueOf(world, user.storeId)) {
    goods[`${pair}Discount`] = discount
    goods[`${pair}Price`] = Math.round((goods.retailPrice ?? 0) * discount * 10) / 100
  }
  return ok()
}

export const DepositEdit: Action = ({ world, user, body }) => {
  if (!(body.deposit >= 0)) refuse('押金不正确')
  for (const goods of catalogueOf(world, user.storeId)) goods.deposit = body.deposit
  return ok()
}

/** The average of what was paid for a level; nothing without a purchase. */
export const GetGoodsCostPriceDynamic: Action = ({ world, query }) => {
  const lines = world.documents
    .filter(document => document.kind === 'purchase' && document.state !== 'cancelled')
    .flatMap(document => document.lines.filter(line => line.goodsId === query.get('goodsid')))
  const count = lines.reduce((sum, line) => sum + line.count, 0)
  const paid = lines.reduce((sum, line) => sum + line.count * line.price, 0)
  return ok(count ? yuan(paid / count) : null)
}
