import { type Action, ok } from '../erp'
import { cancelDocument, findDocument } from '../ledger/documents'
import { refuse } from '../refuse'
import { addSale } from './answers/sale'

/** The store agrees that its buyers get text messages; the demo world sends none. */
export const MsgStoreAdd: Action = () => ok()

export const GetOrderId: Action = ({ world }) => ok(world.newId('sale-'))

export const Add = addSale('retail')

/** Undoes an order that nobody has paid for; one that never arrived needs nothing. */
export const NoPayCancel: Action = ({ world, user, query }) => {
  const document = findDocument(world, user.storeId, query.get('id'))
  if (document?.state === 'done') refuse('订单已支付，不能撤销')
  if (document?.state === 'unpaid') cancelDocument(world, user, document)
  return ok(true)
}

const usages: Record<string, string> = { 除草剂: '茎叶喷雾', 杀螺剂: '撒施' }

/** How a registered pesticide is used; nothing for a number that nobody registered. */
export const GetPesticideUsage: Action = ({ world, body }) => {
  const goods = world.goods.find(({ goodsType, registerNumber }) => goodsType === 1 && registerNumber === body.param[0])
  if (!goods) return ok([])
  const usageMode = usages[goods.goodsCategoryName ?? ''] ?? '喷雾'
  const technology = '大风天或预计1小时内有雨，请勿施药。每季最多使用2次。'
  return ok([{ technology, apiRegistGoodsUseList: [{ usageMode }] }])
}
