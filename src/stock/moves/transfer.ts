/*
 * Checks a transfer in order, warehouses before quantity, and answers with the first refusal or
 * undefined.
 */
import { decimal } from '../../core/values/money'
import type { WarehouseStockRow } from '../records'
import { isNoCount } from '../typedLine'

export interface Transfer {
  source?: WarehouseStockRow
  target?: WarehouseStockRow
  quantity: string
}

/** Why a quantity cannot move between two warehouses, if so. */
export function checkTransfer({ source, target, quantity }: Transfer, wholeOnly: boolean): string | undefined {
  if (!source || !target) return '请正确选择仓库'
  if (source.wareHouseId === target.wareHouseId) return '选择的仓库不能相同'
  if (decimal(quantity).gt(decimal(source.goodsQuantity))) return '转仓数量大于原仓库数'
  // Looks for the point in the text, so "2.0" fails as "2.5" does where whole numbers are
  // demanded.
  if (isNoCount(quantity) || (wholeOnly && quantity.includes('.'))) return '转仓数量不正确'
}
