/** How the work on a suit ends. */
import { returnTo } from '../core/navigation/address'
import { forgetSale } from '../sale/leaving'
import { wholesale } from '../sale/profile'

export const returnToSuits = () => returnTo('compositeGoodsManage')

/** The suit was saved or given up. */
export function closeSuit() {
  forgetSale(wholesale)
  returnToSuits()
}
