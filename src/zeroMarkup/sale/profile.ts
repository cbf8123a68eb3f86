/*
 * Derives the sale profile for zero-markup sales from the retail one and adds the steps that guard
 * a crop's allowance. On submission the crop is renewed from the server and tested against the
 * retail total, then the seller is asked about any unpaid sum, and the money steps follow. The
 * crop and its id travel through the stored zeroKeys, which the picker side fills and the order
 * builder reads.
 */
import { confirm, toast } from '../../core/tell'
import type { MemberCropRecord } from '../../members/records'
import { atCostLines } from '../../sale/lineRules'
import { zeroMarkupStops } from '../../sale/payment/regulations'
import { retailReceipt } from '../../sale/payment/saleReceipt'
import {
  applyRules,
  type CounterSale,
  cartSteps,
  demandBuyerWhereNamed,
  moneySteps,
  type Step,
} from '../../sale/payment/steps'
import { saleClasses, upReverses } from '../../sale/picker/pickerRows'
import { retail, type SaleProfile, wholesale } from '../../sale/profile'
import { earliestInMonth } from '../../ui/forms/backdating'
import { zeroKeys } from '../keys'
import { renewCrop } from './cropOfSale'
import { accountFigures, saleRefusal, unpaidCaution, zeroMarkupOrder } from './order'

/**
 * The picker's own test can be passed by: its back button leads to the checkout too, counts can be changed there, and
 * another counter may have sold to the buyer since. A terminal takes his money before the server can refuse the order.
 */
const testAllowance =
  (show: (crop?: MemberCropRecord) => void): Step =>
  async ({ state: { buyer }, totals: { retailTotal } }) => {
    const crop = await renewCrop(buyer)
    // Told before the test, so the page shows the renewed allowance even when the sale is then
    // refused.
    show(crop)
    // Once the buyer's crop has vanished, crop is undefined, and a named buyer is refused with
    // 请先选择作物 even if a crop id is still stored.
    const refusal = saleRefusal(buyer, crop, zeroKeys.zeroPriceCropId.get(), retailTotal)
    if (refusal) toast(refusal)
    return !refusal
  }

/**
 * With 20 to deduct from the account and an uppaidAmount of -30, 20 - (-30) = 50 is unpaid and the
 * seller must agree. With nothing unpaid the step passes without a question.
 */
const askAboutUnpaid: Step = ({ totals }) => {
  const caution = unpaidCaution(totals)
  return !caution || confirm(caution)
}

/**
 * The order matters: the allowance test stands before the money steps, so that a refusal comes
 * before payment, and the question about unpaid sums follows it, so that it is not put for a sale
 * already refused.
 */
const steps = (show: (crop?: MemberCropRecord) => void): Step<CounterSale>[] => [
  demandBuyerWhereNamed,
  ...cartSteps,
  testAllowance(show),
  askAboutUnpaid,
  ...moneySteps,
  applyRules(zeroMarkupStops),
]

export const zeroMarkup: SaleProfile = {
  ...retail,
  name: '零差价',
  pages: {
    ...retail.pages,
    buyer: 'xiaoshou_zeroPriceGoods_xzhy',
    picker: 'xiaoshou_zeroPriceRetail',
    checkout: 'xiaoshou_lingshou_zeroPriceGoods',
  },
  keys: { ...retail.keys, others: [...retail.keys.others, zeroKeys.crop_info] },
  lines: atCostLines,
  sellsPrescriptions: false,
  beginsWithBuyer: true,
  picker: {
    ...retail.picker,
    classes: saleClasses,
    keepsClass: false,
    sorting: upReverses,
    tradesPlaces: false,
    packStockLabel: ' 剩余可选：',
    onSoldOut: wholesale.picker.onSoldOut,
  },
  checkout: {
    ...retail.checkout,
    endsDiscount: false,
    dropsMinus: true,
    choosesPrinterOnDesktop: true,
    earliestTime: earliestInMonth,
    note: 'registered',
    recordsCrops: false,
    movesNoAccount: true,
  },
  payment: {
    ...retail.payment,
    // The id is read when an order is built, not when this module loads, so it is the one keepCrop
    // stored last.
    order: (...sale) => zeroMarkupOrder(zeroKeys.zeroPriceCropId.get() ?? null, ...sale),
    steps: steps(() => {}),
    receipt: { ...retailReceipt, ownValues: accountFigures },
  },
}

/** `show` is told the crop as each submission finds it. */
export const testingAllowance = (show: (crop?: MemberCropRecord) => void): SaleProfile => ({
  ...zeroMarkup,
  payment: { ...zeroMarkup.payment, steps: steps(show) },
})
