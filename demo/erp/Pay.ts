import type { PayWaySetup } from '../../src/money/codePayment'
import { type Action, ok } from '../erp'
import { payTypeOf } from '../ledger/charges'
import { paymentCodes } from '../ledger/codes'
import { askCollection, findCollection, openCollection } from '../ledger/collections'
import { findDocument, settleDocument } from '../ledger/documents'
import { refuse } from '../refuse'

const setup: PayWaySetup = {
  merchantId: 'merchant-1',
  payList: [{ payWay: 'QR', subPayList: [{ subPayWayStr: 'ScanM', subPayWay: 'QR-SCAN' }] }],
}

export const GetPayWayQuery: Action = () => ok([setup])

/** Charges the customer behind a payment code; whether he pays shows when the state is asked. */
export const UnifiedOrder: Action = ({ world, user, body }) => {
  const document = findDocument(world, user.storeId, body.outTradeNo) ?? refuse('订单不存在')
  if (document.state !== 'unpaid') refuse('订单已支付或已撤销')
  if (body.totalAmount !== Math.round((document.paid + document.change + document.deposit) * 100))
    refuse('收款金额与订单不符')
  if (body.accountNo === paymentCodes.refused) refuse('付款码无效或已过期')
  world.charges.set(document.id, { code: body.accountNo, asked: 0 })
  return ok(true)
}

export const PayOrderQueryById: Action = ({ world, user, query }) => {
  const document = findDocument(world, user.storeId, query.get('id'))
  const charge = document && world.charges.get(document.id)
  if (!charge) return ok(false)
  if (document.state === 'done') return ok(true)
  charge.asked += 1
  if (charge.code === paymentCodes.failed) return ok(false, { dataExtend: 'A8' })
  if (charge.code === paymentCodes.unanswered || charge.asked < 4 || document.state === 'cancelled') return ok(false)
  settleDocument(world, document, payTypeOf(charge.code))
  return ok(true)
}

/** The same two for money that no document stands behind yet. */
export const UnifiedOrderResult: Action = ({ world, user, body }) => {
  openCollection(world, { id: body.outTradeNo, storeId: user.storeId, fen: body.totalAmount, code: body.accountNo })
  return ok(true)
}

export const PayOrderQueryByIdResult: Action = ({ world, user, query }) => {
  const collection = findCollection(world, user.storeId, query.get('id'))
  if (collection) askCollection(collection)
  if (collection?.state === 'paid') return ok(true, { dataExtend: payTypeOf(collection.code) })
  return ok(false, { dataExtend: collection?.state === 'open' ? null : false })
}
