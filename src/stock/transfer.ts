/*
 * Decides whether a typed quantity may be moved or bought, and builds the order of a quick
 * purchase. The checks return the text to show, or undefined when nothing stands in the way.
 * `quickPurchase` checks nothing itself, so its quantity should have passed `checkPurchase` first.
 */
import { type Amount, decimal } from '../core/money'
import type { StockLine, WarehouseStockRow } from './records'

/**
 * The pattern is tested first, so a sign, a blank or an exponent is out before `decimal` reads the
 * text. "3", "3." and ".5" pass; "0" has the right shape but fails the comparison.
 */
const isAboveZero = (typed: string) => /^(\d+\.?\d*|\.\d+)$/.test(typed) && decimal(typed).gt(0)

export interface Transfer {
  source?: WarehouseStockRow
  target?: WarehouseStockRow
  quantity: string
}

/** Why a quantity cannot move between two warehouses, if so. */
export function checkTransfer({ source, target, quantity }: Transfer, wholeOnly: boolean): string | undefined {
  if (!source || !target) return '请正确选择仓库'
  if (source.wareHouseId === target.wareHouseId) return '选择的仓库不能相同'
  // The order decides the message: with 3 in stock, "5.5" is told about the stock even where only
  // whole units are allowed. "-2" is not above 3 and goes on to the next test.
  if (decimal(quantity).gt(source.goodsQuantity)) return '转仓数量大于原仓库数'
  if (!isAboveZero(quantity) || (wholeOnly && quantity.includes('.'))) return '转仓数量不正确'
}

/** A supplier, with what the store's account there holds. */
export interface SupplierBalance {
  id: string
  supplierName: string
  accountAmount: number
}

export function checkPurchase(supplier: SupplierBalance | undefined, quantity: string): string | undefined {
  if (!supplier) return '请正确选择仓库'
  // Any point is refused, even in "3.0". A purchase has no upper limit here.
  if (!isAboveZero(quantity) || quantity.includes('.')) return '进货数量不正确'
}

/** The order of a quick purchase: one line at its cost price, paid in full. */
export function quickPurchase(line: StockLine, supplier: SupplierBalance, quantity: string, orderTime: string) {
  // Worked out once, so that total, payable and paid amounts agree with the unpaid 0.
  const amount = times(line.costPrice, quantity)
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
        retailPrice: line.retailPrice,
        memberPrice: line.memberPrice,
        memberDiscount: 10,
        tradePrice: line.retailPrice,
        tradeDiscount: 10,
        goodsSort: 0,
        wareHouseId: line.wareHouseId,
        qrCodeList: [line.goodsQrCode],
        isGift: line.isGift,
      },
    ],
  }
}

/**
 * Becomes a plain number only after the multiplication, which keeps 0.1 times "3" at 0.3.
 */
const times = (price: Amount, quantity: string) => decimal(price).times(decimal(quantity)).toNumber()
