/** How a sale ends on the picker without having been sold. */
import { kept, session } from '../core/keys'
import { confirm } from '../core/tell'

/** Asks before a sale with lines is given up; true when the way is free. */
export async function quitOrders(lineCount: number): Promise<boolean> {
  if (lineCount === 0) return true
  if (!(await confirm('确定要放弃订单吗？', { ok: '放弃' }))) return false
  for (const key of [session.xs_ls_gwc, session.xs_ls_zp, session.xs_ls_memeber, kept.addGoodsArr]) key.remove()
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
