import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { stepDown } from '../../cart/quantity'
import { getUrlParam, keepArguments } from '../../core/address'
import { toast } from '../../core/tell'
import { getCKList } from '../../stock/warehouses'
import { followCart } from '../leaving'
import type { LineChange } from '../lineRules'
import type { SaleProfile } from '../profile'
import type { CartLine, PickerRow } from '../records'
import { browseStock, type StockSource } from './browseStock'
import { newLine } from './cart'
import { lineChanged, lineRemoved, type PickerState, scansDropped } from './picker'

/** What a picker over a warehouse's stock brings itself, beside its rule for the plus button. */
interface Ways extends StockSource {
  start: PickerState
  /** The dialog of a line, which may refuse it unasked; undefined when nothing was taken. */
  askLine(line: CartLine, place: 'picker' | 'cart'): Promise<LineChange | undefined>
  /** The clerk has taken the last line out. */
  onEmptied?(): void
}

/** Tells of a goods that cannot be picked for want of a price. */
export function lacksPrice({ retailPrice, memberPrice }: PickerRow): boolean {
  if (retailPrice && memberPrice) return false
  toast('该商品价格未设置，请到商品详情页面设置')
  return true
}

/** A warehouse's stock and the cart that is filled from it. The cart is kept for the next page at every change. */
export function stockCart(profile: SaleProfile, redraw: () => void, { start, askLine, onEmptied, ...source }: Ways) {
  let state = start

  function show(next: PickerState) {
    if (next.cart !== state.cart) {
      profile.keys.cart.set(next.cart)
      followCart(profile, next.cart)
    }
    // A reload and the way back lead to this cart and its warehouse.
    const CK = next.warehouse?.id
    if (CK && next.cart.length > 0 && CK !== getUrlParam('CK')) keepArguments({ CK })
    state = next
    redraw()
  }

  function showFewerLines(next: PickerState) {
    if (next.cart.length === 0) onEmptied?.()
    show(next)
  }

  const lineOf = (row: PickerRow) => state.cart.find(line => line.id === row.id)

  const ask = (row: PickerRow, place: 'picker' | 'cart') =>
    inTurn(row.id, async () => {
      const change = await askLine(lineOf(row) ?? newLine(row), place)
      show(change ? lineChanged(state, row, change) : scansDropped(state, row.id))
    })
  /** Asks for count and prices of a goods, in the cart or not. */
  const askForLine = (row: PickerRow) => ask(row, 'picker')

  const stock = browseStock(profile.picker, { state: () => state, show, askForLine, ...source })

  return {
    ...stock,
    show,
    lineOf,
    askForLine,

    /** The warehouse of the cart that was sent back, or the default one. */
    async loadFirstWarehouse() {
      const warehouses = await getCKList()
      await stock.loadSearchGoods(warehouses.find(({ id }) => id === getUrlParam('CK')) ?? warehouses[0])
    },

    decreaseRowQuantity(row: PickerRow) {
      const selectCount = stepDown(lineOf(row)?.selectCount)
      const fewer = scansDropped(state, row.id)
      if (selectCount > 0) show(lineChanged(fewer, row, { selectCount }))
      else showFewerLines(lineRemoved(fewer, row.id))
    },
    edit: (line: CartLine) => ask(line, 'cart'),
    del: (line: CartLine) => showFewerLines(lineRemoved(state, line.id)),
    async confirmClearCart() {
      if (await mayClearCart()) showFewerLines({ ...state, cart: [] })
    },
  }
}
