/** What an online return and a transfer make of the picker and the order screen of a return to a supplier. */

import { getUrlParam, replace } from '../../core/navigation/address'
import { documentKeys } from '../../documents/keys'
import { inCart, onConfirmation, onRow } from '../../documents/purchaseReturns/lineRules'
import type { PickerProfile } from '../../documents/purchaseReturns/profile'
import { purchaseReturnReceipt } from '../../documents/purchaseReturns/receipt'
import { noPrices } from '../../purchase/order/order'
import { onlineKeys } from '../keys'
import { outgoingReceipt } from './receipt'

export const outgoingPicker = (priceName: string): PickerProfile => ({
  priceName,
  onRow: { ...onRow, priceName, editsPrice: inCart.editsPrice },
  inCart: { ...inCart, priceName },
  loadsAll: true,
  offersZeroMarkup: () => true,
  asksRightToPrices: true,
  ownFields: (row, notShowPrice) => ({
    ...noPrices,
    goodsSort: 0,
    creatTime: row.createTimeStr,
    notShowPrice,
  }),
})

/** The argument by which each page tells the next that prices are hidden. */
export const priceArgument = (hidesPrices = getUrlParam('hiddenPrice') !== null) => ({
  hiddenPrice: hidesPrices ? 'true' : '',
})

/** The cart of a sale that waits meanwhile is none of its business. */
function forgetPartner() {
  documentKeys.thgystext.remove()
  onlineKeys.chooseBranch.remove()
}

export function outgoingOrder(priceName: string, OrderTypeName: string) {
  const hidesPrices = getUrlParam('hiddenPrice') !== null
  return {
    place: { ...onConfirmation, priceName, takesAnyPrice: true },
    hidesPrices,
    noGoodsMsg: '请选择商品',
    receipt: { ...purchaseReturnReceipt, asksBluetoothFirst: true, hasNoReprint: true },
    paper: outgoingReceipt(OrderTypeName, hidesPrices),
    forget: forgetPartner,
    leaveBooked: () => replace('index'),
  }
}
