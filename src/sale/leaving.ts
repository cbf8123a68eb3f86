/** How a sale ends: given up on the picker or at the checkout, or sold. */
import { cartKeys } from '../cart/keys'
import { quitOrders } from '../cart/quitOrders'
import type { GiftLine } from '../cart/records'
import { returnTo } from '../core/address'
import { confirm } from '../core/tell'
import { saleKeys } from './keys'

const notes = [saleKeys.cropName, saleKeys.growStage, saleKeys.pestName]

/**
 * What hangs on the lines of a cart goes with them, however they went: a gift with its line, the dosing
 * formula with the last one. A picker calls it with the cart that it begins with, and at every change.
 */
export function followCart(cart: { id: string }[]) {
  const hasLine = (gift: GiftLine) => cart.some(line => String(line.id) === String(gift.giftGoodsParentId))
  const gifts = cartKeys.xs_ls_zp.get()?.filter(hasLine)
  if (gifts?.length) cartKeys.xs_ls_zp.set(gifts)
  else cartKeys.xs_ls_zp.remove()
  if (cart.length === 0) for (const key of [saleKeys.myDocterId, saleKeys.isDoc]) key.remove()
}

/** The next sale begins with an empty cart, no buyer and no notes. */
export function forgetSale() {
  for (const key of [saleKeys.xs_ls_gwc, saleKeys.xs_ls_memeber, ...notes]) key.remove()
  followCart([])
}

/** Asks before a sale with lines is given up; true when the way is free. */
export async function quitSale(lineCount: number): Promise<boolean> {
  if (!(await quitOrders(lineCount))) return false
  if (lineCount > 0) forgetSale()
  return true
}

/** A sale from a prescription ends with its last line. */
export function endPrescriptionSale() {
  for (const key of [saleKeys.prescriptionSale, saleKeys.isPrescriptionSale, saleKeys.prescriptionSaleList])
    key.remove()
}

/** The notes of a sale are forgotten as soon as the clerk turns to another page, whatever he answers then. */
export function forgetSaleNotes() {
  for (const key of [...notes, saleKeys.isPrescriptionSale, saleKeys.prescriptionSaleList]) key.remove()
}

/** From the checkout to the next sale. The pages of this one are no way back any more. */
export const nextSale = () => returnTo('xiaoshou_lingshou_xzhp', saleKeys.saleStart.get())

/** Gives the sale up at the checkout; asks first while the cart holds something. */
export async function clearSeesionItemAndJump() {
  if (saleKeys.xs_ls_gwc.get()?.length) {
    if (!(await confirm('确定放弃订单吗？', { ok: '确认' }))) return
    endPrescriptionSale()
  }
  forgetSale()
  nextSale()
}
