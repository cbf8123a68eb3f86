/*
 * Runs the points mall: its goods, the exchange of a member's points for them, and the record of
 * past exchanges. Two converters turn the ledger's goods and orders into the shapes that the
 * client has types for. Past exchanges are shown only to the store whose id they carry.
 */
import type { ExchangeOrderRequest, ExchangeRecord, ScoreGoodsRecord } from '../../src/money/mall/records'
import { type Action, ok, page } from '../erp'
import { sumOf } from '../ledger/amounts'
import { isWithin } from '../ledger/documents'
import { exchangeInMall, type MallGoods, type MallOrder, mallTypes } from '../ledger/mall'
import { memberOf } from '../ledger/members'
import { checkCode, smsPurposes } from '../ledger/sms'
import { refuse } from '../refuse'

export const GetAllType: Action = () => ok(mallTypes)

/**
 * The client reads score and stock from a list of specifications, so each goods gets exactly one,
 * with an id made from its own: goods `g7` has `g7-1`.
 */
const goodsRecord = ({ id, name, score, stock, about }: MallGoods): ScoreGoodsRecord => ({
  id,
  goodsName: name,
  description: `<h3>${name}</h3><p>${about}。</p><p>兑换后<b>到店领取</b>。</p>`,
  specificate: [{ id: `${id}-1`, score, quantity: stock }],
})

/**
 * An empty type lets all goods through, and without an `end`, or with 0, the score has no upper
 * limit.
 */
export const GetAll: Action = ({ world, body }) =>
  page(
    world.mallGoods
      .filter(({ name, typeCode }) => name.includes(body.goodsName) && [typeCode, ''].includes(body.goodsTypeId))
      .filter(({ score }) => score >= body.start && (!body.end || score <= body.end))
      .map(goodsRecord),
    body,
  )

export const ExchangeGoodsAdd: Action<ExchangeOrderRequest> = ({ world, user, body }) => {
  const member = memberOf(world, user.storeId, body.erpMemberId)
  // The phone comes from the member's record and not from the body, so a code sent to some other
  // phone won't do. It is checked before any points are exchanged.
  checkCode(world, member.phone, body.verificationCode, smsPurposes.pointsOrder)
  exchangeInMall(world, member, body.saleGoods, body.remark)
  return ok()
}

const exchangeRecord = (order: MallOrder): ExchangeRecord => ({
  id: order.id,
  orderNo: order.orderNo,
  erpMemberName: order.memberName,
  goodsCount: sumOf(order.lines, line => line.quantity),
  payScore: order.score,
  orderTime: order.time,
  remark: order.remark,
  courierType: '',
  saleGoods: order.lines,
})

/**
 * `reverse` turns the filtered copy round and leaves the world's own list in its order.
 */
export const ExchangeGoodsSearch: Action = ({ world, user, body }) =>
  page(
    world.mallOrders
      .filter(({ storeId, time }) => storeId === user.storeId && isWithin(time, body))
      .filter(({ memberId }) => !body.erpMemberId || memberId === body.erpMemberId)
      .reverse()
      .map(exchangeRecord),
    body,
  )

export const ExchangeGoodsGet: Action = ({ world, user, query }) => {
  const order = world.mallOrders.find(({ id, storeId }) => id === query.get('id') && storeId === user.storeId)
  return ok(exchangeRecord(order ?? refuse('兑换记录不存在')))
}
