import { type Action, ok } from '../erp'
import { cancelDocument, findDocument } from '../ledger/documents'
import { bookSale, type SaleOrder } from '../ledger/sales'
import { refuse } from '../refuse'

export const GetOrderId: Action = ({ world }) => ok(world.newId('sale-'))

/** Takes each id once, and answers a repeat as it did the first time. */
export const Add: Action<SaleOrder> = ({ world, user, body: order }) => {
  const document = bookSale(world, user, order)
  if (document.state === 'cancelled') refuse('订单已撤销，请重新提交')
  const prize =
    order.payAmount >= 5000
      ? { isPrize: true, prizeGoodsList: ['大客户回馈：20积分'], totalPrizeScore: 20 }
      : { isPrize: false }
  return ok({ entity: prize, qrUrl: `http://trace.demo/order?id=${order.id}` }, { dataExtend: document.orderNo })
}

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
