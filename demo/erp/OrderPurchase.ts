import { type Action, ok } from '../erp'
import { refuse } from '../refuse'
import type { DocumentLine } from '../world'

/** Books the bought goods into their warehouses and keeps the document. */
export const Add: Action = ({ world, user, body }) => {
  const supplier =
    world.suppliers.find(known => known.id === body.storeSupplierId && known.storeId === user.storeId) ??
    refuse('供应商不存在')
  const places = world.warehousesOf(user.storeId).map(warehouse => warehouse.id)
  const lines = (body.orderPurchaseGoods as { [field: string]: unknown }[]).map((line): DocumentLine => {
    if (!(Number(line.quantity) > 0)) refuse('进货数量不正确')
    if (!places.includes(String(line.wareHouseId))) refuse('仓库不存在')
    return {
      goodsId: world.goodsById(String(line.goodsId)).id,
      wareHouseId: String(line.wareHouseId),
      count: Number(line.quantity),
      price: Number(line.costPrice),
      isGift: Boolean(line.isGift),
    }
  })
  if (lines.length === 0) refuse('请选择商品')
  for (const line of lines) world.put(line.goodsId, line.wareHouseId, line.count)
  const id = world.newId('purchase-')
  world.documents.push({
    id,
    orderNo: `JH${body.orderTime.replace(/\D/g, '')}${id.slice(-4)}`,
    kind: 'purchase',
    storeId: user.storeId,
    time: body.orderTime,
    partnerId: supplier.id,
    partnerName: supplier.name,
    clerkName: user.userName,
    lines,
    total: body.totalAmount,
    paid: body.payAmount,
    state: 'done',
  })
  return ok(true)
}
