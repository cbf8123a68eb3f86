/** What an online return and a transfer make of the picker and the order screen of a return to a supplier. */

import { getUrlParam, replace } from '../../core/navigation/address'
import { clearSession } from '../../core/storage/keyForms'
import { inCart, onConfirmation, onRow } from '../../documents/purchaseReturns/lineRules'
import type { PickerProfile } from '../../documents/purchaseReturns/profile'
import { purchaseReturnReceipt } from '../../documents/purchaseReturns/receipt'
import { noPrices } from '../../purchase/order/order'
import { outgoingReceipt } from './receipt'

export const outgoingPicker = (priceName: string): PickerProfile => ({
  priceName,
  onRow: { ...onRow, priceName, editsPrice: inCart.editsPrice },
  inCart: { ...inCart, priceName },
  loadsAll: true,
  offersZeroMarkup: () => true,
  asksRightToPrices: true,
  ownFields: (row, notShowPrice) => ({
    id: row.stockId ?? row.id,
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

export function outgoingOrder(priceName: string, OrderTypeName: string) {
  const hidesPrices = getUrlParam('hiddenPrice') !== null
  return {
    place: { ...onConfirmation, priceName, takesAnyPrice: true },
    hidesPrices,
    noGoodsMsg: '请选择商品',
    receipt: { ...purchaseReturnReceipt, asksBluetoothFirst: true, hasNoReprint: true },
    paper: outgoingReceipt(OrderTypeName, hidesPrices),
    forget: clearSession,
    leaveBooked: () => replace('index'),
  }
}
