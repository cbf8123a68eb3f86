import type { PayWaySetup } from '../../src/money/codePayment'
import { type Action, ok } from '../erp'
import { refuse } from '../refuse'
import { type SaleOrder, settleSale } from '../sales'
import { paymentCodes } from '../scans'

const setup: PayWaySetup = {
  merchantId: 'merchant-1',
  payList: [{ payWay: 'QR', subPayList: [{ subPayWayStr: 'ScanM', subPayWay: 'QR-SCAN' }] }],
}

export const GetPayWayQuery: Action = () => ok([setup])

/** Charges the customer behind a payment code; whether he pays shows when the state is asked. */
export const UnifiedOrder: Action = ({ world, user, body }) => {
  const document =
    world.documents.find(known => known.id === body.outTradeNo && known.storeId === user.storeId) ??
    refuse('订单不存在')
  if (document.state !== 'unpaid') refuse('订单已支付或已撤销')
  const { actualPayAmount, actualDepositAmount } = document.request as SaleOrder
  if (body.totalAmount !== Math.round((actualPayAmount + Number(actualDepositAmount)) * 100))
    refuse('收款金额与订单不符')
  if (body.accountNo === paymentCodes.refused) refuse('付款码无效或已过期')
  world.charges.set(document.id, { code: body.accountNo, asked: 0 })
  return ok(true)
}

export const PayOrderQueryById: Action = ({ world, user, query }) => {
  const document = world.documents.find(known => known.id === query.get('id') && known.storeId === user.storeId)
  const charge = document && world.charges.get(document.id)
  if (!charge) return ok(false)
  if (document.state === 'done') return ok(true)
  charge.asked += 1
  if (charge.code === paymentCodes.failed) return ok(false, { dataExtend: 'A8' })
  if (charge.code === paymentCodes.unanswered || charge.asked < 4 || document.state === 'cancelled') return ok(false)
  settleSale(world, document)
  return ok(true)
}
