/** The road of a counter sale through the payment: its order, its charge and its end. */

import { bookUnasked } from '../../core/servers/book'
import { $http, isLost } from '../../core/servers/server'
import { lastingAlert, success } from '../../core/tell'
import { toFen } from '../../core/values/money'
import { now } from '../../core/values/time'
import { type PayWaySetup, scanWay } from '../../money/codePayment'
import { saleKeys } from '../keys'
import { endPrescriptionSale, forgetSale, nextSale } from '../leaving'
import { prescriptionMatter, soldPrescription } from '../prescription/prescription'
import type { SaleProfile } from '../profile'
import type { Sale } from './order'
import type { BookedOrder, PaymentEvent } from './payment'
import { type Road, refusal, tellPrize } from './paymentWork'

/** What the road needs of the checkout. */
interface Counter {
  profile: SaleProfile
  payWays: PayWaySetup[]
  print(sale: Sale, booked: BookedOrder): Promise<void>
  /** False, and told, when the checkout has more to settle than this sale. */
  ends(sale: Sale): boolean
}

export function counterRoad(counter: Counter): Road<Sale> {
  const { pages, payment } = counter.profile
  return {
    checkoutPage: pages.checkout,
    collection: payment.collection,
    body: ({ order, id }) => ({ ...order, id }),
    askTerminal: payment.askTerminal,
    charge: payment.charge ?? ((sale, code) => pay(sale, code, counter)),
    finish: (sale, booked) => finishSale(sale, booked, counter),
  }
}

/** Charges the customer's payment code in the store's pay way. */
async function pay({ id, state, totals }: Sale, code: string, { payWays }: Counter): Promise<PaymentEvent> {
  const data = {
    ...scanWay(payWays),
    outTradeNo: id,
    totalAmount: toFen(totals.toCollect),
    payType: state.onlinePayType,
    accountNo: code,
  }
  try {
    const answer = await $http({ url: '/Api/Pay/UnifiedOrder', data, loading: 'covered', showMsg: false })
    return { type: answer.data ? 'charged' : 'refused' }
  } catch (failure) {
    const answer = refusal(failure)
    return answer ? { type: 'refused', reason: answer.msg } : { type: 'lost' }
  }
}

/** After the sale: the prize, the receipt, and an empty cart for the next buyer. */
async function finishSale(sale: Sale, booked: BookedOrder, { profile, print, ends }: Counter) {
  const isOver = ends(sale)
  if (isOver && profile.sellsPrescriptions) storePrescription(sale)
  if (isOver) forgetSale(profile)
  await tellPrize(booked)
  // The sale stands, whatever the printer makes of it.
  print(sale, booked).catch(() => lastingAlert('打印失败'))
  success(profile.payment.doneText)
  if (isOver) nextSale(profile)
  return isOver
}

/** A sold prescription is stored once more, when its sale is paid. */
function storePrescription({ state: { buyer } }: Sale) {
  const prescription = saleKeys.isPrescriptionSale.get() && saleKeys.prescriptionSaleList.get()
  if (!prescription) return
  endPrescriptionSale()
  const data = soldPrescription(prescription, buyer, now())
  bookUnasked({ ...prescriptionMatter(data), data, outlivesPage: true, showMsg: false, lostMsg: '' }).then(
    () => success('新增成功'),
    failure => {
      const outcome = isLost(failure)
        ? '没有收到保存结果，可能已经保存，请先核对'
        : `未能保存：${refusal(failure)?.msg ?? '系统错误'}`
      // A toast would give way to the one that ends the sale.
      lastingAlert(`销售不受影响，但处方记录${outcome}`)
    },
  )
}
