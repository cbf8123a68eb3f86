import type { MemberCropRecord } from '../../members/records'
import { atCostLines } from '../../sale/lineRules'
import { zeroMarkupStops } from '../../sale/payment/checks'
import { retailReceipt } from '../../sale/payment/useSaleReceipt'
import { saleClasses, upReverses } from '../../sale/picker/pickerRows'
import { retail, type SaleProfile, wholesale } from '../../sale/profile'
import { earliestInMonth } from '../../ui/forms/backdating'
import { zeroKeys } from '../keys'
import { renewCrop } from './cropOfSale'
import { accountFigures, saleRefusal, unpaidCaution, zeroMarkupOrder } from './order'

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
    keepsDiscount: true,
    choosesPrinterOnDesktop: true,
    earliestTime: earliestInMonth,
    note: 'registered',
    recordsCrops: false,
    earnsNoPoints: true,
    caution: unpaidCaution,
  },
  payment: {
    ...retail.payment,
    order: (...sale) => zeroMarkupOrder(zeroKeys.zeroPriceCropId.get() ?? null, ...sale),
    stops: zeroMarkupStops,
    takesBuyerPhoto: false,
    receipt: { ...retailReceipt, ownValues: accountFigures },
  },
}

/**
 * Tests the allowance anew at each submission, and shows the crop as it was found. The picker's own test can be passed
 * by: its back button leads to the checkout too, counts can be changed there, and another counter may have sold to the
 * buyer since. A terminal takes his money before the server can refuse the order.
 */
export const testingAllowance = (show: (crop?: MemberCropRecord) => void): SaleProfile => ({
  ...zeroMarkup,
  checkout: {
    ...zeroMarkup.checkout,
    async refusal({ payAmount }, buyer) {
      const crop = await renewCrop(buyer)
      show(crop)
      return saleRefusal(buyer, crop, zeroKeys.zeroPriceCropId.get(), payAmount)
    },
  },
})
