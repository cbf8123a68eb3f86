/** How the work on a suit ends. */
import { returnTo } from '../core/address'
import { forgetSale } from '../sale/leaving'
import { wholesale } from '../sale/profile'
import { suitKeys } from './keys'

/** Also before other work begins: an edit that was broken off must not become the next suit. */
export function forgetSuitForm() {
  suitKeys.editSuit.remove()
  suitKeys.suitMsg.set('')
}

export const returnToSuits = () => returnTo('compositeGoodsManage', suitKeys.suitStart.get())

/** The suit was saved or given up. */
export function closeSuit() {
  forgetSale(wholesale)
  forgetSuitForm()
  returnToSuits()
}
