/*
 * Brings the stock of a cart line up to date and asks for its count and return price, by the rules
 * of a LinePlace. An edit from the cart goes through restocked first; a dialog opened from a row
 * does not, as its line was just made from that row.
 */
import { openLineDialog } from '../../cart/lineDialog'
import { filledPrice } from '../../cart/lines'
import { ifSoon } from '../../core/navigation/visit'
import { orElse } from '../../core/servers/server'
import { loading, passes } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { stockNow } from '../../stock/warehouses'
import type { Choice } from '../records'
import { mayExceedPrice } from '../refund'
import { type LinePlace, takeLine } from './lineRules'
import type { ReturnCartLine } from './returnCart'

/** The line with the stock that is there now, and not when it was made; a slow line does not hold its dialog up for long. */
export async function restocked(line: ReturnCartLine): Promise<ReturnCartLine> {
  const { goodsId, wareHouseId } = line
  const asked = stockNow({ goodsId, wareHouseId }).catch(orElse(undefined))
  const stock = await loading(ifSoon(asked), { covered: true })
  // Only undefined keeps the old figure; a stock of 0 is an answer and becomes "0".
  return stock === undefined ? line : { ...line, kucun: String(stock) }
}

/** Asks for count and return price of a line; undefined when it was cancelled. */
export async function askPurchaseReturnLine(line: ReturnCartLine, place: LinePlace): Promise<Choice | undefined> {
  const unit = line.packageUnit
  // costPrice holds the return price, so it stands in for the cost only where oldPrice is empty or
  // 0.
  const cost = line.oldPrice || line.costPrice
  const { priceName = '退货价', hidesPrices } = place
  const editsPrice = place.editsPrice(line)
  const typed = await openLineDialog({
    title: line.goodsname,
    fields: { count: String(line.quantity), price: filledPrice(line.costPrice, place.priceDecimals) },
    facts: [
      ['规格：', line.specifications],
      ['当前库存：', `${line.kucun}${unit}`],
      !hidesPrices && ['进货价：', `${toThousands(cost)} 元`],
      !hidesPrices && !editsPrice && [`${priceName}：`, words`${toThousands(line.costPrice)} 元/${unit}`],
    ],
    prices: editsPrice ? [{ name: 'price', label: `${priceName}：`, unit }] : [],
    count: { name: 'count', label: place.countLabel, unit },
    subtotal: hidesPrices ? undefined : { price: typed => takeLine(typed, line, place).price },
    check(typed) {
      const taken = takeLine(typed, line, place)
      // The question about a price above the cost comes last, once the place's checks have passed.
      return passes(place.checks, taken) && (place.takesAnyPrice || mayExceedPrice(taken.price, cost, priceName))
    },
  })
  // Read by the same takeLine as in the check, so what was checked is what is returned: a typed
  // 1.2349 comes back as 1.234 under onRow.
  return typed && takeLine(typed, line, place)
}
