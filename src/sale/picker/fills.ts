/** Sales that begin with a ready-made cart. */
import { getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { alert, confirm } from '../../core/tell'
import { saleKeys } from '../keys'
import { endPrescriptionSale } from '../leaving'
import { prescribedLines, stagesText } from '../prescription/prescription'
import type { CartLine, PickerRow } from '../records'
import { formulaCart } from './formulaCart'

/** Makes the cart anew after each load, from every row of the warehouse, and tells what that lacks. */
export type Fill = (rows: PickerRow[], cart: CartLine[]) => CartLine[]

/** The fill of the sale that the keys announce as the picker opens; none for an ordinary sale. */
export const announcedFill = (): Fill | undefined => prescriptionFill() ?? formulaFill()

export function formulaFill(): Fill | undefined {
  if (getUrlParam('isDoc') !== 'ok') return undefined
  const goods = saleKeys.myDocter.get()
  if (!goods) {
    // The formula's sale has ended and led back here: the next is an ordinary one.
    keepArguments({ isDoc: undefined })
    return undefined
  }
  let isComingBack = getUrlParam('CK') !== null
  return (rows, held) => {
    // What the clerk changed outlasts a reload, and the way back from the buyer or the checkout.
    const keepsCart = isComingBack && held.length > 0
    isComingBack = false
    if (keepsCart) return held
    const { cart, missing } = formulaCart(goods, rows)
    const names = missing.map(entry => `${entry.goodsName}，`).join('')
    if (names) alert(`当前仓库暂无：${names}您可以进行转仓或者进货`)
    return cart
  }
}

function prescriptionFill(): Fill | undefined {
  const prescription = saleKeys.isPrescriptionSale.get() ? saleKeys.prescriptionSaleList.get() : undefined
  if (!prescription) return undefined
  let isComingBack = saleKeys.prescriptionSale.get() !== undefined
  return (rows, cart) => {
    // What the clerk changed outlasts the way back from the buyer or the checkout.
    const keepsCart = isComingBack && cart.length > 0
    isComingBack = false
    if (keepsCart || !saleKeys.isPrescriptionSale.get()) return cart
    const { lines, lacking } = prescribedLines(prescription.recipeItem ?? [], rows)
    if (lacking.length > 0) offerPurchase(lacking)
    saleKeys.prescriptionSale.set(lines)
    saleKeys.prescriptionSaleRemark.set({
      cropName: prescription.cropName ?? '',
      growthPhaseName: stagesText(prescription) || '无',
    })
    const served = lines.filter(line => Number(line.selectCount) > 0)
    // Its empty cart would refuse all goods.
    if (served.length === 0) endPrescriptionSale()
    return served
  }
}

async function offerPurchase(names: string[]) {
  if (!(await confirm(`当前仓库暂无：${names.join('，')}您可以进行转仓或者进货`, { ok: '进货' }))) return
  endPrescriptionSale()
  open('jinhuo_wyjh_xzhp')
}
