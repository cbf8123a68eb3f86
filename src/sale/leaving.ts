/** How a sale ends: given up on the picker or at the checkout, or sold. */
import { returnTo } from '../core/address'
import { confirm } from '../core/tell'
import { saleKeys } from './keys'

/** What is sold, to whom, and by which dosing formula. */
const sold = [saleKeys.xs_ls_gwc, saleKeys.xs_ls_zp, saleKeys.xs_ls_memeber, saleKeys.myDocterId]

/** Asks before a sale with lines is given up; true when the way is free. */
export async function quitOrders(lineCount: number): Promise<boolean> {
  if (lineCount === 0) return true
  if (!(await confirm('确定要放弃订单吗？', { ok: '放弃' }))) return false
  for (const key of [...sold, saleKeys.addGoodsArr]) key.remove()
  return true
}

/** A sale from a prescription ends with its last line. */
export function endPrescriptionSale() {
  for (const key of [saleKeys.prescriptionSale, saleKeys.isPrescriptionSale, saleKeys.prescriptionSaleList])
    key.remove()
}

/** The notes of a sale are forgotten as soon as the clerk turns to another page, whatever he answers then. */
export function forgetSaleNotes() {
  const notes = [saleKeys.cropName, saleKeys.growStage, saleKeys.pestName]
  for (const key of [...notes, saleKeys.isPrescriptionSale, saleKeys.prescriptionSaleList]) key.remove()
}

/** The next sale begins with an empty cart, no buyer and no notes. */
export function forgetSale() {
  const notes = [saleKeys.cropName, saleKeys.growStage, saleKeys.pestName, saleKeys.isDoc]
  for (const key of [...sold, ...notes]) key.remove()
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
