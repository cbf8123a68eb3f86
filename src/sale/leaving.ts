/** How a sale ends: given up on the picker or at the checkout, or sold. */
import { returnTo } from '../core/address'
import { kept, session } from '../core/keys'
import { confirm } from '../core/tell'

/** What is sold, to whom, and by which dosing formula. */
const sold = [session.xs_ls_gwc, session.xs_ls_zp, session.xs_ls_memeber, session.myDocterId]

/** Asks before a sale with lines is given up; true when the way is free. */
export async function quitOrders(lineCount: number): Promise<boolean> {
  if (lineCount === 0) return true
  if (!(await confirm('确定要放弃订单吗？', { ok: '放弃' }))) return false
  for (const key of [...sold, kept.addGoodsArr]) key.remove()
  return true
}

/** A sale from a prescription ends with its last line. */
export function endPrescriptionSale() {
  for (const key of [session.prescriptionSale, session.isPrescriptionSale, session.prescriptionSaleList]) key.remove()
}

/** The notes of a sale are forgotten as soon as the clerk turns to another page, whatever he answers then. */
export function forgetSaleNotes() {
  const notes = [session.cropName, session.growStage, session.pestName]
  for (const key of [...notes, session.isPrescriptionSale, session.prescriptionSaleList]) key.remove()
}

/** The next sale begins with an empty cart, no buyer and no notes. */
export function forgetSale() {
  const notes = [session.cropName, session.growStage, session.pestName, session.isDoc]
  for (const key of [...sold, ...notes]) key.remove()
}

/** From the checkout to the next sale. The pages of this one are no way back any more. */
export const nextSale = () => returnTo('xiaoshou_lingshou_xzhp', session.saleStart.get())

/** Gives the sale up at the checkout; asks first while the cart holds something. */
export async function clearSeesionItemAndJump() {
  if (session.xs_ls_gwc.get()?.length) {
    if (!(await confirm('确定放弃订单吗？', { ok: '确认' }))) return
    endPrescriptionSale()
  }
  forgetSale()
  nextSale()
}
