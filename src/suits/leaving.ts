/** How the work on a suit ends. */
import { returnTo } from '../core/navigation/address'
import { forgetSale } from '../sale/leaving'
import { wholesale } from '../sale/profile'
import { suitKeys } from './keys'

export const returnToSuits = () => returnTo('compositeGoodsManage', suitKeys.suitStart.get())

/** The suit was saved or given up. */
export function closeSuit() {
  forgetSale(wholesale)
  returnToSuits()
}
