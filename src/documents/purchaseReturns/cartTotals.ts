import type { Count } from '../../cart/records'
import { cartSummary } from '../../purchase/cartTotals'

/** A line of a return to a supplier or of a transfer request; the pickers that write it name some things in two ways. */
interface OutgoingLine {
  id?: string | null
  goodsId?: string | null
  goodsname?: string | null
  goodsName?: string | null
  quantity?: Count | null
  number?: Count | null
  costPrice?: number | string | null
  oldPrice?: number | string | null
  packageUnit?: string | null
}

export const computeShoppingCart = <Line extends OutgoingLine>(lines: Line[]) =>
  cartSummary(
    lines.map(line => ({
      ...line,
      id: line.id || line.goodsId,
      goodsname: line.goodsname || line.goodsName,
      quantity: line.quantity || line.number,
      oldPrice: line.oldPrice || line.costPrice,
    })),
  )
