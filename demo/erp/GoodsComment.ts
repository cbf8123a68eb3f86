import { type Action, ok } from '../erp'
import { goodsById } from '../ledger/goods'
import { refuse } from '../refuse'

export const Get: Action = ({ world, query }) => {
  const comment = world.goodsComments.get(query.get('goodsid') ?? '')
  return ok(comment === undefined ? null : { comment })
}

export const Add: Action = ({ world, body }) => {
  world.goodsComments.set(goodsById(world, body.goodsId).id, body.comment)
  return ok()
}

export const Delete: Action = ({ world, query }) =>
  world.goodsComments.delete(query.get('goodsid') ?? '') ? ok() : refuse('该商品没有评论')
