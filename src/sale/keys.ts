import type { GiftLine } from '../cart/records'
import type { SortChoice } from '../cart/sort'
import { kept } from '../core/keys'
import { flow } from '../core/storage/flow'
import {
  anyRecord,
  chosenLines,
  drafts,
  flag,
  jsonText,
  list,
  perSession,
  persistent,
  perUser,
  record,
  spare,
  text,
  unsettledEntry,
} from '../core/storage/keyForms'
import type { MemberRecord } from '../members/records'
import type { UseMedicationLine } from './application/application'
import type { LeftCheckout, Salesman } from './checkout/checkoutState'
import type { NotedCrop } from './note/note'
import type { BrokenOff, Payable } from './payment/payment'
import type { PrescriptionRecord } from './prescription/records'
import type { CartLine, FormulaGoods } from './records'

export const saleKeys = {
  ...persistent({
    /** How the retail picker orders its stock, from the next load on. */
    sortStorage: record<SortChoice>('type', 'sort'),
    /** The receipt switch, set on the checkout. */
    saleOrderPrintShow: flag,
    /** The receipt switch of the wholesale checkout, in spite of the key's name. */
    retailOrderPrintShow: flag,
  }),
  ...perUser({
    /** The page that the checkout last sent to the customer display. */
    secondData: spare(text),
  }),
  ...perSession({
    /** Cart, gifts and buyer of a wholesale sale. Those of a retail sale are `cartKeys`, since every picker touches them. */
    xs_pf_gwc: chosenLines<CartLine>('id', 'goodsName', 'selectCount'),
    xs_pf_zp: chosenLines<GiftLine>('id', 'goodsName', 'selectCount', 'giftGoodsParentId'),
    xs_pf_memeber: record<MemberRecord>('id'),
    /** Each of the two carts serves several kinds of work: the last page of the kind that it holds now. */
    retailCartFor: text,
    wholesaleCartFor: text,
    /** Who sells: the signed-in user, until another clerk is chosen on the checkout. */
    xs_yw_memeber: record<Salesman>('id'),
    /** The crops of application, as last confirmed. They go with the last line of the cart. */
    useMedicationData: list<UseMedicationLine>('id'),
    /** A sale from a store prescription: that it runs, the prescription, and the cart made of it. */
    isPrescriptionSale: flag,
    prescriptionSaleList: anyRecord<PrescriptionRecord>(),
    prescriptionSale: chosenLines<CartLine>('id', 'goodsName', 'selectCount'),
    /** Its crop and growth stages, which the note of the sale takes over. */
    prescriptionSaleRemark: record<{ cropName: string; growthPhaseName?: string | null }>('cropName'),
    /** The customer's payment code that was scanned last. */
    barCode: text,
    /** See `payment/keptPayment.ts`, as for `openPayment` and `withdrawnSale` below. */
    paymentOfTab: text,
    /** The dosing formula that is sold, its goods and itself; the formula pages write them, the end of the sale removes them. */
    myDocter: chosenLines<FormulaGoods>('goodsName'),
    myDocterId: record<{ id: string; isPublic: boolean }>('id'),
    /** "ok" for a sale from a dosing formula. */
    isDoc: text,
  }),
}

/** A flow for each of the two carts; `sale/leaving.ts` ends them. */
export const retailFlow = flow('retail')
export const wholesaleFlow = flow('wholesale')

/** What was set on a checkout, for a run of its flow. It goes with the last line of the cart too. */
export const saleDrafts = drafts({
  saleTyped: record<LeftCheckout>('discount', 'paid', 'salesman', 'lines'),
  saleTime: text,
})

/** The formula that an order names. One that was opened for a sale and abandoned is not it. */
export const soldFormula = () => (saleKeys.isDoc.get() === 'ok' ? saleKeys.myDocterId.get() : undefined)

/**
 * The crop, growth stage and pest of whichever flow last chose them: a dosing formula, smart diagnosis or a
 * contributed photo. Each reads its own shape, the bare `name` or the `row` of a list; `remove` takes either.
 */
export const cropKeys = perSession({
  cropName: { name: jsonText, row: record<{ cropName: string; classificationId: string }>('cropName') },
  growStage: { name: jsonText, row: record<{ growStage: string; id?: string | null }>('growStage') },
  pestName: { name: jsonText, row: record<{ pestName: string; type?: string | null; id?: string | null }>('pestName') },
})

const noteDrafts = drafts({ noteCrop: record<NotedCrop>('plantName', 'growthPhaseName', 'pestName') })

/**
 * What the prescription note of the sale under way is for, until that is left or done. It is not among `cropKeys`: a
 * clerk looks up a disease or a formula in the middle of a sale, and the note must not take over what he finds there.
 */
export const noteCrop = () => noteDrafts.noteCrop(retailFlow.run())

export const openPayment = () =>
  unsettledEntry(`openPayment${kept.storeId.get() ?? ''}`, record<BrokenOff>('phase', 'sale'))

export const withdrawnSale = () =>
  unsettledEntry(`withdrawnSale${kept.storeId.get() ?? ''}`, record<{ sale: Payable; isPaid?: boolean }>('sale'))
