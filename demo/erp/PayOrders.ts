import { type Action, ok } from '../erp'
import { askCharge, chargeDocument } from '../ledger/charges'
import { orderScore } from '../ledger/storeScore'

const PAYMENT = 'payment-'

export const Add: Action = call => (call.body.authCode ? chargeCode(call) : orderPoints(call))

/** Unless the customer pays at once, the answer is no success yet, and names the charge. */
const chargeCode: Action = ({ world, user, body }) => {
  const fen = Math.round(Number(body.payMoney) * 100)
  if (chargeDocument(world, user.storeId, body.sourceId, fen, body.authCode)) return ok()
  return { code: 0, msg: '用户支付中', data: PAYMENT + body.sourceId, dataExtend: null }
}

/** Answers what a QR code shows, or what the phone's payment app is handed. */
const orderPoints: Action = ({ world, user, body }) => {
  const orderNo = orderScore(world, user.storeId, body)
  const data = body.payType === 'wa' ? JSON.stringify({ prepayId: orderNo }) : `https://pay.demo/wechat/${orderNo}`
  return ok(data, { dataExtend: orderNo })
}

export const InfoById: Action = ({ world, user, query }) => {
  const state = askCharge(world, user.storeId, query.get('id')?.replace(PAYMENT, '') ?? null)
  return ok(null, { dataExtend: { paid: '已付款', failed: 'A8', pending: '未付款' }[state] })
}
