import type { PayWaySetup } from '../../src/money/codePayment'
import { type Action, ok } from '../erp'
import { askCharge, chargeDocument, payTypeOf } from '../ledger/charges'
import { askCollection, findCollection, openCollection } from '../ledger/collections'

const setup: PayWaySetup = {
  merchantId: 'merchant-1',
  payList: [{ payWay: 'QR', subPayList: [{ subPayWayStr: 'ScanM', subPayWay: 'QR-SCAN' }] }],
}

export const GetPayWayQuery: Action = () => ok([setup])

/** Charges the customer behind a payment code; whether he pays shows when the state is asked. */
export const UnifiedOrder: Action = ({ world, user, body }) => {
  chargeDocument(world, user.storeId, body.outTradeNo, body.totalAmount, body.accountNo)
  return ok(true)
}

export const PayOrderQueryById: Action = ({ world, user, query }) => {
  const state = askCharge(world, user.storeId, query.get('id'))
  return state === 'failed' ? ok(false, { dataExtend: 'A8' }) : ok(state === 'paid')
}

/** Charges money that no document stands behind yet. The next action tells how it stands. */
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
