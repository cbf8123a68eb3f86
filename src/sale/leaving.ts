/** How a sale begins, and how it ends: given up on the picker or at the checkout, or sold. */
import { giftText } from '../cart/gifts/gifts'
import { mayGiveUpOrder, quitOrders } from '../cart/quitOrders'
import type { GiftLine } from '../cart/records'
import { returnTo } from '../core/navigation/address'
import { tellInPassing } from '../core/tell'
import { noteCrop, saleDrafts, saleKeys } from './keys'
import type { PrescriptionRecord } from './prescription/records'
import type { SaleProfile } from './profile'

/**
 * What hangs on the lines of a cart goes with them, however they went: a gift with its line, the mark of a dosing
 * formula, the prescription, all crops and what was typed on the checkout with the last one.
 * A picker calls it with the cart that it begins with, and at every change.
 */
export function followCart({ keys, flow, sellsPrescriptions, checkout }: SaleProfile, cart: { id: string }[]) {
  const hasLine = (gift: GiftLine) => cart.some(line => String(line.id) === String(gift.giftGoodsParentId))
  const held = keys.gifts.get() ?? []
  const gifts = held.filter(hasLine)
  if (gifts.length > 0) keys.gifts.set(gifts)
  else keys.gifts.remove()
  const lost = held.filter(gift => !gifts.includes(gift))
  if (cart.length > 0 && lost.length > 0) tellInPassing(`赠品已随商品移除：${lost.map(giftText).join('、')}`)
  if (sellsPrescriptions && cart.length === 0) {
    saleKeys.isDoc.remove()
    // `prescriptionSale` is there once the prescription has filled a cart. Before that it was chosen for the sale that
    // now begins, and stays.
    if (saleKeys.prescriptionSale.get()) endPrescriptionSale()
  }
  if (checkout.note && cart.length === 0) for (const key of [noteCrop(), saleKeys.useMedicationData]) key.remove()
  if (cart.length === 0) for (const draft of Object.values(saleDrafts)) draft(flow.run()).remove()
}

/** The device's back key ends a sale without its knowing, so each begins by dropping what the one before has left. */
export function beginSale(profile: SaleProfile) {
  const { keys, pages } = profile
  keys.cart.set([])
  keys.buyer.remove()
  followCart(profile, [])
  keys.cartFor.set(pages.checkout)
  profile.flow.end()
}

/** Other work than a sale takes the keys of its cart, and says so by the name of one of its pages. */
export function borrowCart(profile: SaleProfile, page: string) {
  beginSale(profile)
  profile.keys.cartFor.set(page)
}

/** Another kind of sale has taken the cart. */
export function isTakenOver({ keys, pages }: SaleProfile): boolean {
  const holder = keys.cartFor.get()
  return Boolean(holder) && holder !== pages.checkout
}

/** For a page in the middle of a sale, which the way back may reach after that. */
export function resumeSale(profile: SaleProfile) {
  if (isTakenOver(profile)) beginSale(profile)
}

/** The next sale begins with an empty cart, no buyer and no notes. */
export function forgetSale(profile: SaleProfile) {
  const { cart, buyer, others } = profile.keys
  for (const key of [cart, buyer, ...others]) key.remove()
  followCart(profile, [])
  profile.flow.end()
}

/** Asks before a sale with lines is given up; true when the way is free. */
export async function quitSale(profile: SaleProfile, lineCount: number): Promise<boolean> {
  if (!(await quitOrders(lineCount))) return false
  if (lineCount > 0) forgetSale(profile)
  return true
}

/** The next retail picker fills its cart from this prescription, in place of any before it. */
export function beginPrescriptionSale(prescription: PrescriptionRecord) {
  endPrescriptionSale()
  for (const key of [noteCrop(), saleKeys.useMedicationData]) key.remove()
  saleKeys.isPrescriptionSale.set(true)
  saleKeys.prescriptionSaleList.set(prescription)
}

/** A sale from a prescription ends with its last line. */
export function endPrescriptionSale() {
  const { isPrescriptionSale, prescriptionSale, prescriptionSaleList, prescriptionSaleRemark } = saleKeys
  for (const key of [isPrescriptionSale, prescriptionSale, prescriptionSaleList, prescriptionSaleRemark]) key.remove()
}

/** From the checkout to the next sale. The pages of this one are no way back any more. */
export const nextSale = ({ pages, beginsWithBuyer }: SaleProfile) =>
  returnTo(beginsWithBuyer ? pages.buyer : pages.picker)

/** Gives the sale up at the checkout; asks first while the cart holds something. */
export async function giveUpSale(profile: SaleProfile) {
  const lineCount = profile.keys.cart.get()?.length ?? 0
  if (!(await mayGiveUpOrder(lineCount))) return
  forgetSale(profile)
  nextSale(profile)
}
