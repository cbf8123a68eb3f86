import { type Action, ok } from '../erp'
import { orderScore } from '../ledger/storeScore'

/** Answers what a QR code shows, or what the phone's payment app is handed. */
export const Add: Action = ({ world, user, body }) => {
  const orderNo = orderScore(world, user.storeId, body)
  const data = body.payType === 'wa' ? JSON.stringify({ prepayId: orderNo }) : `https://pay.demo/wechat/${orderNo}`
  return ok(data, { dataExtend: orderNo })
}
