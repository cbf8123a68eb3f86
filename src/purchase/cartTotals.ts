/** A stored cart as its order screen shows it: each line with its amount as `tradePrice`, and their unrounded sum. */
import { amountOf, totalOf } from '../cart/lines'
import type { Count } from '../cart/records'
import type { Amount } from '../core/money'
import type { PurchaseLine } from './records'

function summary<Line extends { costPrice?: Amount; quantity: Amount; packageUnit?: string | null }>(lines: Line[]) {
  const priced = (line: Line) => ({ price: line.costPrice, count: line.quantity })
  return {
    ListGoods: lines.map(line => ({
      ...line,
      specUnit: line.packageUnit,
      tradePrice: amountOf(priced(line)).toNumber(),
    })),
    TotalMoney: totalOf(lines.map(priced)).toNumber(),
    Count: lines.length || undefined,
  }
}

export const jinhuoShoppingCart = <Line extends PurchaseLine>(lines: Line[]) =>
  summary(lines.map(line => ({ ...line, quantity: line.number, goodsQrCode: line.goodsQrCode ?? '' })))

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
  summary(
    lines.map(line => ({
      ...line,
      id: line.id || line.goodsId,
      goodsname: line.goodsname || line.goodsName,
      quantity: line.quantity || line.number,
      oldPrice: line.oldPrice || line.costPrice,
    })),
  )
