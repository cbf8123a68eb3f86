/** What an online return and a transfer make of the picker and the order screen of a return to a supplier. */
import { useRef } from 'react'
import { useCostRight } from '../../account/branches'
import { replace } from '../../core/navigation/address'
import { now } from '../../core/values/time'
import { documentKeys } from '../../documents/keys'
import { inCart, onConfirmation, onRow } from '../../documents/purchaseReturns/lineRules'
import type { PickerProfile } from '../../documents/purchaseReturns/profile'
import { purchaseReturnReceipt } from '../../documents/purchaseReturns/receipt'
import { noPrices } from '../../purchase/order/order'
import { earliestInMonth } from '../../ui/forms/backdating'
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

/** The cart of a sale that waits meanwhile is none of its business. */
function forgetPartner() {
  documentKeys.thgystext.remove()
  onlineKeys.chooseBranch.remove()
}

export function useOutgoingOrder(priceName: string, OrderTypeName: string) {
  const showsCost = useCostRight()
  // The right may come while the order is being booked, and before it is printed.
  const newest = useRef(showsCost)
  newest.current = showsCost
  return {
    place: { ...onConfirmation, priceName, takesAnyPrice: true },
    // By the device's clock.
    since: () => earliestInMonth(now()),
    hidesPrices: !showsCost,
    noGoodsMsg: '请选择商品',
    receipt: { ...purchaseReturnReceipt, hasNoReprint: true },
    paper: outgoingReceipt(OrderTypeName, () => !newest.current),
    forget: forgetPartner,
    leaveBooked: () => replace('index'),
  }
}
