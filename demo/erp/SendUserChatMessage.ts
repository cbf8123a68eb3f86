import { type Action, ok } from '../erp'
import { refuse } from '../refuse'

/** A store writes to the seller of a micro-shop. */
export const SendUserChatMessage: Action = ({ world, body }) => {
  if (!world.microShops.some(({ id }) => id === body.supplierOnlineStoreId)) refuse('店铺不存在')
  world.sent.push({ to: 'SendUserChatMessage', body })
  return ok()
}
