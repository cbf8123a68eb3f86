/*
 * Reads and replaces the goods ids bound to a crop, which both actions reach through cropOf.
 */
import { type Action, ok, only } from '../erp'
import { cropOf } from '../ledger/zeroMarkup'

export const GetByZeroPriceCropId: Action = ({ world, query }) => {
  const { goodsIds } = cropOf(world, query.get('zeroPriceCropId'))
  // The answer keeps the order of world.goods, and ids without a goods there drop out.
  const bound = world.goods.filter(({ id }) => goodsIds.includes(id))
  return ok(bound.map(goods => ({ goodsId: goods.id, ...only(goods, 'goodsName', 'specPackage', 'retailPrice') })))
}

/** The crop's goods become exactly these. */
export const Add: Action<{ goodsId: string[]; zeroPriceCropId: string }> = ({ world, body }) => {
  cropOf(world, body.zeroPriceCropId).goodsIds = body.goodsId
  return ok()
}
