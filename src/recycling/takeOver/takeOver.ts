/** How the central point finds a point's order, and takes it over as it is. */
import type { Check } from '../../core/input/checks'
import { isPlainAmount } from '../../core/input/patterns'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { cutToAddress } from '../../goods/scan/scan'
import type { RecyclingOrderLine, RecyclingOrderRecord } from '../records'

/**
 * What a scan means to a unit of this `subTag`. A point's code is three characters, its id, a comma and its own
 * tag; only a central point may read it, and only that of a primary point.
 */
export function readScan(scanned: string, subTag: number): { departmentId: string } | { orderNo: string } | undefined {
  const text = cutToAddress(scanned)
  const [code, tag] = text.split(',')
  if (subTag === 2 && tag === '1') return { departmentId: code.slice(3) }
  return /^HS/i.test(text) ? { orderNo: text } : undefined
}

/** An order without a fee reaches the central point in a batch alone. */
export const lineChecks: Check<RecyclingOrderLine>[] = [
  [
    ({ quantity }) => !/^[\d.]+$/.test(String(quantity)) || decimal(quantity).eq(0),
    line => words`请输入正确的回收${line.chargingtypename}`,
  ],
  [
    ({ actualFee }) => !isPlainAmount(String(actualFee)) || decimal(actualFee).eq(0),
    '请输入正确的实际单价(元)，最多保留两位小数',
  ],
]

/** The whole record travels back. */
export const takeOverBody = (order: RecyclingOrderRecord) => ({
  ...order,
  orderPurchaseGoods: order.items,
  actualTotalFee: decimal(order.actualTotalFee).round(2).toNumber(),
  orderType: 2,
})

export const byOrderNo = (orderNo: string) => `/Api/SWOrderPurchase/GetByOrderNo?orderNo=${encodeURIComponent(orderNo)}`
