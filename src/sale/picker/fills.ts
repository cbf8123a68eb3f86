/** Sales that begin with a ready-made cart. */
import { mayPurchase } from '../../account/menu'
import { getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { alert, confirm } from '../../core/tell'
import { saleKeys } from '../keys'
import { endPrescriptionSale } from '../leaving'
import { prescribedLines, stagesText } from '../prescription/prescription'
import type { CartLine, PickerRow } from '../records'
import { formulaCart, refilled } from './formulaCart'

/** Makes the cart anew after each load, from every row of the warehouse, and tells what that lacks. */
export type Fill = (rows: PickerRow[], cart: CartLine[]) => CartLine[]

export const followsFormula = () => getUrlParam('isDoc') === 'ok'

/** The clerk has taken the last line out: the sale is an ordinary one, and no new stock brings the goods back. */
export function endFill() {
  endPrescriptionSale()
  keepArguments({ isDoc: undefined })
}

/** The fill of the sale that the keys announce as the picker opens; none for an ordinary sale. */
export const announcedFill = (): Fill | undefined => prescriptionFill() ?? formulaFill()

export function formulaFill(): Fill | undefined {
  if (!followsFormula()) return undefined
  const goods = saleKeys.myDocter.get()
  if (!goods) {
    // The formula's sale has ended and led back here: the next is an ordinary one.
    keepArguments({ isDoc: undefined })
    return undefined
  }
  const fill = fillOnce(getUrlParam('CK') !== null, rows => {
    const { cart, missing } = formulaCart(goods, rows)
    const names = missing.map(entry => `${entry.goodsName}，`).join('')
    return {
      offered: cart,
      onFilled() {
        if (names) alert(`当前仓库暂无：${names}您可以进行转仓或者进货`)
      },
    }
  })
  return (rows, cart) => (followsFormula() ? fill(rows, cart) : cart)
}

function prescriptionFill(): Fill | undefined {
  const prescription = saleKeys.isPrescriptionSale.get() ? saleKeys.prescriptionSaleList.get() : undefined
  if (!prescription) return undefined
  const fill = fillOnce(saleKeys.prescriptionSale.get() !== undefined, rows => {
    const { lines, lacking } = prescribedLines(prescription.recipeItem ?? [], rows)
    return {
      offered: lines,
      onFilled(cart) {
        if (lacking.length > 0) offerPurchase(lacking)
        saleKeys.prescriptionSale.set(lines)
        saleKeys.prescriptionSaleRemark.set({
          cropName: prescription.cropName ?? '',
          growthPhaseName: stagesText(prescription) || '无',
        })
        if (cart.length > 0) return
        if (lacking.length === 0) alert('处方中没有要购买的药品，没有加入任何商品')
        // Its empty cart would refuse all goods.
        endPrescriptionSale()
      },
    }
  })
  return (rows, cart) => (saleKeys.isPrescriptionSale.get() ? fill(rows, cart) : cart)
}

/**
 * Fills an empty cart with what is offered. One that holds something, at a later load or `isComingBack` from the buyer or
 * the checkout, is the clerk's.
 */
function fillOnce(
  isComingBack: boolean,
  offer: (rows: PickerRow[]) => { offered: CartLine[]; onFilled(cart: CartLine[]): void },
): Fill {
  let before: CartLine[] | undefined
  return (rows, held) => {
    const { offered, onFilled } = offer(rows)
    const isHeld = held.length > 0 && (isComingBack || before !== undefined)
    const cart = refilled(isHeld ? held : [], isHeld ? (before ?? offered) : [], offered)
    before = offered
    if (!isHeld) onFilled(cart)
    return cart
  }
}

async function offerPurchase(names: string[]) {
  const text = `当前仓库暂无：${names.join('，')}您可以进行转仓或者进货`
  if (!mayPurchase()) return void alert(text)
  if (!(await confirm(text, { ok: '进货' }))) return
  endPrescriptionSale()
  open('jinhuo_wyjh_xzhp')
}
