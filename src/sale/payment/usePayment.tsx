import { useEffect, useReducer } from 'react'
import { useHostCallback } from '../../core/host/host'
import { reload } from '../../core/navigation/address'
import { takeInHand } from '../../core/otherTabs'
import { demandRoom } from '../../core/servers/book'
import { askIfRepeat } from '../../core/servers/doubtQuestions'
import type { Told } from '../../core/servers/doubtRules'
import { isPaidHere, openPayment } from '../keys'
import { keepPayment, noteLateMoney, takeUpLateMoney } from './latePayment'
import { PaymentDialog } from './PaymentDialog'
import { nextPayment, type Payable, type Payment } from './payment'
import { type Road, workOn } from './paymentWork'

/**
 * Runs the table of `payment.ts` for a checkout, from where a payment was broken off. The page makes sure that
 * this was its own (`PaymentFirst`), tells `passed` and `codeScanned`, and draws `dialogs` anywhere.
 */
export function usePayment<Sale extends Payable>(road: Road<Sale>) {
  const [payment, tell] = useReducer(nextPayment, undefined, (): Payment => openPayment().get() ?? { phase: 'editing' })

  function seeToLateMoney() {
    const sale = takeUpLateMoney()
    // A sale that is ending has its receipt first.
    if (!sale || payment.phase === 'finishing') return
    if (sale.checkoutPage === road.checkoutPage) tell({ type: 'paidLate', sale })
    else reload()
  }

  useEffect(() => {
    const left = keepPayment(payment)
    const putDown = left && takeInHand(left.sale.id)
    const phase = new AbortController()
    workOn(payment, road, phase.signal).then(event => {
      if (event && !phase.signal.aborted) tell(event)
    })
    seeToLateMoney()
    return () => {
      phase.abort()
      putDown?.()
    }
  }, [payment])

  useHostCallback('getPayState', () => {
    if (payment.phase === 'awaitingTerminal' || payment.phase === 'unreported') tell({ type: 'terminalPaid' })
    else if (noteLateMoney()) seeToLateMoney()
  })

  /**
   * Before a new id or any money is taken. True when the clerk means an earlier sale whose outcome is unknown:
   * that one then goes on. Fails when he wants neither, or the device could not keep a payment.
   */
  async function repeatsEarlier(told: Told) {
    // Begun in another tab since this page was opened. It comes first.
    const begun = openPayment().get()
    if (begun && !isPaidHere(begun.sale)) {
      reload()
      return true
    }
    demandRoom()
    const earlier = await askIfRepeat<Sale>(told)
    if (earlier) tell({ type: 'repeated', sale: { ...earlier.keep, isRepeat: true } })
    return earlier !== undefined
  }

  const dialogs = <PaymentDialog payment={payment} collection={road.collection} tell={tell} />
  return { payment, tell, repeatsEarlier, dialogs }
}
