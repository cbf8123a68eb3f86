import { decimal } from '../../core/values/money'
import type { PurchaseOrderRequest, SalePrices } from '../buying/purchaseOrder'
import type { StockLine, SupplierChoice } from '../records'
import { isNoCount } from '../typedLine'

/** The price cannot be typed here, and without one the goods would be booked as bought for nothing. */
export function checkPurchase(
  { costPrice }: Pick<StockLine, 'costPrice'>,
  supplier: SupplierChoice | undefined,
  quantity: string,
): string | undefined {
  if (!supplier) return '请正确选择仓库'
  if (isNoCount(quantity) || quantity.includes('.')) return '进货数量不正确'
  if (!decimal(costPrice).gt(0)) return '该商品没有进货价，请到“我要进货”中进货'
}

/** What the supplier is paid for it. */
export const amountFor = ({ costPrice }: Pick<StockLine, 'costPrice'>, quantity: string) =>
  decimal(costPrice).times(decimal(quantity)).toNumber()

/** The order of a quick purchase: one line at its cost price, paid in full. What the clerk has bargained for stays in his sale. */
export function quickPurchase(
  line: StockLine,
  prices: SalePrices,
  supplier: SupplierChoice,
  quantity: string,
  orderTime: string,
): PurchaseOrderRequest {
  const amount = amountFor(line, quantity)
  return {
    isSms: false,
    storeSupplierId: supplier.id,
    orderTime,
    totalAmount: amount,
    totalDiscountAmount: 0,
    actualPayAmount: amount,
    payAmount: amount,
    supplierAccountAmount: supplier.accountAmount,
    uppaidAmount: 0,
    remark: 'APP端-快速进货',
    orderPurchaseGoods: [
      {
        goodsId: line.id,
        quantity,
        costPrice: line.costPrice,
        ...prices,
        goodsSort: 0,
        wareHouseId: line.wareHouseId,
        qrCodeList: [line.goodsQrCode],
        isGift: line.isGift,
      },
    ],
  }
}
