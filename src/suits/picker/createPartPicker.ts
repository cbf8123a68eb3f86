import { mayClearCart } from '../../cart/Cart'
import { stepDown } from '../../cart/quantity'
import { getUrlParam, keepArguments, open } from '../../core/address'
import { confirm } from '../../core/tell'
import { beginSale, followCart, resumeSale } from '../../sale/leaving'
import { browseStock } from '../../sale/picker/browseStock'
import { newLine } from '../../sale/picker/cart'
import { lacksPrice } from '../../sale/picker/createPicker'
import { lineChanged, lineRemoved, newPicker, type PickerState } from '../../sale/picker/picker'
import type { SaleProfile } from '../../sale/profile'
import type { CartLine, PickerRow } from '../../sale/records'
import { stockKeys } from '../../stock/keys'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList } from '../../stock/warehouses'
import { openPartDialog } from '../partDialog'
import { type PartPlace, stepPart } from '../partRules'
import { partsSale } from '../sale/profile'

/** Parts are picked like a wholesale cart, but add up at their retail prices. */
export const partPicking: SaleProfile = { ...partsSale, picker: { ...partsSale.picker, listPrice: 'retailPrice' } }

/** The picker of a suit's parts. Nothing is taken from stock, so no stock limits a count and no warehouse binds the cart. */
export function createPartPicker(redraw: () => void) {
  const { cart } = partPicking.keys
  const keepsCart = getUrlParam('CK') !== null || getUrlParam('type') === 'popup'
  if (keepsCart) resumeSale(partPicking)
  else beginSale(partPicking)
  let state = newPicker(cart.get() ?? [])

  function show(next: PickerState) {
    if (next.cart !== state.cart) {
      cart.set(next.cart)
      followCart(partPicking, next.cart)
    }
    // A reload and the way back lead to this cart.
    const CK = next.warehouse?.id
    if (CK && next.cart.length > 0 && CK !== getUrlParam('CK')) keepArguments({ CK })
    state = next
    redraw()
  }

  const lineOf = (row: PickerRow) => state.cart.find(line => line.id === row.id)

  async function ask(line: CartLine, place: PartPlace) {
    const change = await openPartDialog(line, place)
    if (change) show(lineChanged(state, line, change))
  }

  async function askForLine(row: PickerRow) {
    const line = lineOf(row) ?? newLine(row)
    if (!lacksPrice(line)) await ask(line, 'picker')
  }

  const stock = browseStock(partPicking.picker, { state: () => state, show, askForLine })

  return {
    ...stock,
    askForLine,

    /** A code that was scanned in the editor only narrows the list. */
    async begin() {
      stock.search(getUrlParam('rgNum') ?? '')
      const warehouses = await getCKList()
      await stock.loadSearchGoods(warehouses.find(({ id }) => id === getUrlParam('CK')) ?? warehouses[0])
    },

    increaseRowQuantity(row: PickerRow) {
      stockKeys.dbcbGoodsName.set(row.goodsName)
      const line = lineOf(row)
      if (!line && lacksPrice(row)) return
      show(lineChanged(state, row, { selectCount: stepPart(row.goodsQuantity, line?.selectCount) }))
    },

    decreaseRowQuantity(row: PickerRow) {
      const selectCount = stepDown(lineOf(row)?.selectCount)
      show(selectCount > 0 ? lineChanged(state, row, { selectCount }) : lineRemoved(state, row.id))
    },

    edit: (line: CartLine) => ask(line, 'cart'),
    del: (line: CartLine) => show(lineRemoved(state, line.id)),
    async confirmClearCart() {
      if (await mayClearCart()) show({ ...state, cart: [] })
    },

    async changeWarehouse(warehouse: WarehouseRecord) {
      const isAsked = state.cart.length > 0 && warehouse.id !== state.warehouse?.id
      if (!isAsked || (await confirm('已有选择商品，是否切换仓库？'))) await stock.loadSearchGoods(warehouse)
    },

    proceedWithPickedGoods() {
      cart.set(state.cart.filter(line => Number(line.selectCount) > 0))
      keepArguments({ rgNum: undefined })
      open('suitAdd')
    },
  }
}
