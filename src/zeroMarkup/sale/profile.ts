import { atCostLines } from '../../sale/lineRules'
import { zeroMarkupStops } from '../../sale/payment/checks'
import { retailReceipt } from '../../sale/payment/useSaleReceipt'
import { saleClasses, upReverses } from '../../sale/picker/pickerRows'
import { retail, type SaleProfile, wholesale } from '../../sale/profile'
import { earliestInMonth } from '../../ui/forms/backdating'
import { zeroKeys } from '../keys'
import { accountFigures, unpaidCaution, zeroMarkupOrder } from './order'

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
