import { mayChangeWarehouse } from '../../cart/WarehouseBar'
import { back, getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { beginSale, resumeSale } from '../../sale/leaving'
import { lineChanged, newPicker } from '../../sale/picker/picker'
import { lacksPrice, stockCart } from '../../sale/picker/stockCart'
import type { SaleProfile } from '../../sale/profile'
import type { PickerRow } from '../../sale/records'
import { stockKeys } from '../../stock/keys'
import type { WarehouseRecord } from '../../stock/records'
import { openPartDialog } from '../partDialog'
import { stepPart } from '../partRules'
import { partsSale } from '../sale/profile'

/** Parts are picked like a wholesale cart, but add up at their retail prices. */
export const partPicking: SaleProfile = { ...partsSale, picker: { ...partsSale.picker, listPrice: 'retailPrice' } }

/** The editor has sent the clerk here for more, and waits behind this page as he left it. */
export const isOverEditor = () => getUrlParam('type') === 'popup'

/** The picker of a suit's parts. Nothing is taken from stock, so no stock limits a count and no warehouse binds the cart. */
export function createPartPicker(redraw: () => void) {
  const { cart } = partPicking.keys
  const keepsCart = getUrlParam('CK') !== null || isOverEditor()
  if (keepsCart) resumeSale(partPicking)
  else beginSale(partPicking)

  const stock = stockCart(partPicking, redraw, {
    start: newPicker(cart.get() ?? []),
    askLine: async (line, place) => (place === 'picker' && lacksPrice(line) ? undefined : openPartDialog(line, place)),
  })
  const { state, show, lineOf } = stock

  return {
    ...stock,

    /** A code that was scanned in the editor only narrows the list. */
    async begin() {
      stock.search(getUrlParam('rgNum') ?? '')
      await stock.loadFirstWarehouse()
    },

    increaseRowQuantity(row: PickerRow) {
      stockKeys.dbcbGoodsName.set(row.goodsName)
      const line = lineOf(row)
      if (!line && lacksPrice(row)) return
      // Traders would get it for nothing with every suit.
      if (!line && !row.tradePrice) return stock.askForLine(row)
      show(lineChanged(state(), row, { selectCount: stepPart(row.goodsQuantity, line?.selectCount) }))
    },

    async changeWarehouse(warehouse: WarehouseRecord) {
      const isSame = warehouse.id === state().warehouse?.id
      if (isSame || (await mayChangeWarehouse(state().cart.length))) await stock.loadSearchGoods(warehouse)
    },

    proceedWithPickedGoods() {
      cart.set(state().cart.filter(line => Number(line.selectCount) > 0))
      keepArguments({ rgNum: undefined })
      if (isOverEditor()) back()
      else open('suitAdd')
    },
  }
}
