/** Retail sales in the ledger: what is taken when an order comes, and what counts once it is paid. */
import type { SaleOrderRequest } from '../src/sale/payment/order'
import { refuse } from './refuse'
import { type DocumentLine, type TradeDocument, type User, type World, yuan } from './world'

export type SaleOrder = SaleOrderRequest & { id: string }

/**
 * All checks on lines, stock and buyer come before the first change. `refuse` throws, so a refused
 * order leaves stock, codes and documents as they were. An order without a pay type stays unpaid,
 * with its goods already taken, until `settleSale` or `cancelSale` is called.
 */
export function bookSale(world: World, user: User, order: SaleOrder): TradeDocument {
  const places = world.warehousesOf(user.storeId).map(warehouse => warehouse.id)
  const lines = order.saleGoods.map(
    (line): DocumentLine => ({
      goodsId: world.goodsById(line.goodsId).id,
      wareHouseId: places.includes(line.wareHouseId) ? line.wareHouseId : refuse('仓库不存在'),
      count: Number(line.quantity),
      price: 'memberAmount' in line ? Number(line.memberAmount) : 0,
      isGift: line.isGift,
    }),
  )
  if (lines.length === 0) refuse('请选择商品')
  for (const { goodsId, wareHouseId } of lines) {
    // The same goods may stand on several lines for one warehouse, so their counts are added up
    // first. With 5 in stock, two lines of 3 would each fit alone, but together they are refused.
    const same = lines.filter(line => line.goodsId === goodsId && line.wareHouseId === wareHouseId)
    const wanted = same.reduce((sum, line) => sum + line.count, 0)
    if (wanted > world.stock(goodsId, { wareHouseId })) refuse(`${world.goodsById(goodsId).goodsName}库存不足`)
  }
  const buyer = memberOf(world, user.storeId, order.storeMemberId)
  if (order.storeMemberId && !buyer) refuse('会员不存在')
  // The dates of the batches taken are kept on the line, because `cancelSale` hands them back with
  // the goods.
  for (const line of lines) line.dates = world.take(line.goodsId, line.wareHouseId, line.count)
  for (const code of codesOf(order)) world.soldCodes.add(code)
  // The order number takes the 14 digits of date and time and the last four characters of the id,
  // so sales within one second can still differ.
  const document: TradeDocument = {
    id: order.id,
    orderNo: `XS${order.orderTime.replace(/\D/g, '').slice(0, 14)}${order.id.slice(-4)}`,
    kind: 'sale',
    storeId: user.storeId,
    time: order.orderTime.slice(0, 19),
    partnerId: order.storeMemberId,
    partnerName: order.storeMemberName ?? '匿名',
    clerkName: order.salemanName,
    lines,
    total: order.payAmount,
    paid: order.actualPayAmount,
    state: 'unpaid',
    request: order,
  }
  world.documents.push(document)
  if (order.payType) settleSale(world, document)
  return document
}

/** The sale is paid: balance, points and deposit of the buyer follow. */
export function settleSale(world: World, document: TradeDocument) {
  // The amounts are added to the buyer on each call, so a sale must be settled once only. For an
  // anonymous sale just the state changes.
  const order = document.request as SaleOrder
  const buyer = memberOf(world, document.storeId, document.partnerId)
  document.state = 'done'
  if (!buyer) return
  // Only a negative amount is a debt. A balance of 100 with 20 deducted and -30 unpaid becomes 50;
  // a positive amount changes nothing.
  const debt = Math.min(order.uppaidAmount, 0)
  buyer.accountAmount = yuan(buyer.accountAmount - order.accountDeductibleAmount + debt)
  buyer.accountScore += order.totalScore
  buyer.depositAmount = yuan(buyer.depositAmount + Number(order.actualDepositAmount))
}

/** The unpaid goods come back. */
export function cancelSale(world: World, document: TradeDocument) {
  // The buyer is not touched, as balance, points and deposit move only in `settleSale`. This
  // therefore suits unpaid sales alone.
  document.state = 'cancelled'
  for (const { goodsId, wareHouseId, count, dates } of document.lines) world.put(goodsId, wareHouseId, count, dates)
  for (const code of codesOf(document.request as SaleOrder)) world.soldCodes.delete(code)
}

/**
 * Empty codes are dropped, so that they never count as sold. Booking and cancelling use the same
 * list, and a cancellation frees exactly the codes of its order.
 */
const codesOf = (order: SaleOrder) => order.saleGoods.flatMap(line => line.qrCodeList).filter(Boolean)

const memberOf = (world: World, storeId: string, id: string) =>
  world.members.find(member => member.id === id && member.storeId === storeId)
