/** The sale picker as it stands: the stock it offers, what is searched, and the cart. Each function gives the next state. */
import { type GoodsFilter, noFilter } from '../../goods/list/filters'
import { shownRows, swapShown } from '../../goods/packageRows'
import { afterConversion, type Conversion } from '../../stock/convert'
import type { WarehouseRecord } from '../../stock/records'
import type { CartLine, PickerRow } from '../records'
import { putLine, removeLine, renewStock } from './cart'
import { findRows, ofClass } from './pickerRows'

export interface PickerState {
  /** The warehouse that the rows and the cart belong to; absent until its stock has come. */
  warehouse?: WarehouseRecord
  /** Every row of the warehouse that belongs to the confirmed class. */
  rows: PickerRow[]
  /** What a search or filter has found among them, while one is in force. */
  hits?: PickerRow[]
  text: string
  /** As confirmed. */
  filter: GoodsFilter
  /** The tags of the warehouse's suits, which no list of the server names. */
  suitTags: string[]
  /** How many rows are drawn; each pull at the end adds as many again. */
  limit: number
  cart: CartLine[]
}

export const WINDOW = 10

export const newPicker = (cart: CartLine[]): PickerState => ({
  rows: [],
  text: '',
  filter: noFilter,
  suitTags: [],
  limit: WINDOW,
  cart,
})

/** The rows to draw, and whether more wait behind them. */
export function visibleRows({ rows, hits, limit }: PickerState): { visible: PickerRow[]; hasMore: boolean } {
  const shown = shownRows(hits ?? rows)
  return { visible: shown.slice(0, limit), hasMore: shown.length > limit }
}

export const widened = (state: PickerState): PickerState => ({ ...state, limit: state.limit + WINDOW })

/** New stock of the warehouse: the cart learns what is left, and the search in force finds anew. */
export function loaded(state: PickerState, stock: PickerRow[]): PickerState {
  const rows = takePrices(ofClass(stock, state.filter.goodsType), state.cart)
  return {
    ...state,
    rows,
    hits: findRows(rows, state.text, state.filter),
    cart: renewStock(state.cart, stock),
    suitTags: stock.flatMap(row => (row.goodsSuitList && row.goodsClassLabel) || []),
  }
}

export const searched = (state: PickerState, text: string): PickerState => ({
  ...state,
  text,
  hits: findRows(state.rows, text, state.filter),
  limit: WINDOW,
})

/** A scanned text is searched and noted on what it finds; the order takes its traceability codes from there. */
export function scanned(state: PickerState, code: string, note: string): PickerState {
  const found = searched(state, code)
  const ids = new Set(found.hits?.map(row => row.id))
  const noted = <Row extends PickerRow>(rows: Row[]) =>
    rows.map(row => (ids.has(row.id) ? { ...row, qrCodeList: [...(row.qrCodeList ?? []), note] } : row))
  return { ...withRows(found, noted), cart: noted(found.cart) }
}

/** Another package level takes the place of the shown one, also in a search that found only that. */
export function packageChosen(state: PickerState, shownId: string, chosenId: string): PickerState {
  const chosen = state.rows.find(row => row.id === chosenId)
  if (!chosen || shownId === chosenId) return state
  const hits = state.hits?.some(row => row.id === chosenId) ? state.hits : state.hits && [...state.hits, chosen]
  return withRows({ ...state, hits }, rows => swapShown(rows, shownId, chosenId, { tradePlaces: true }))
}

/** Sets the count of a goods in the cart, and its prices when they were changed. */
export function lineChanged(
  state: PickerState,
  row: PickerRow,
  change: Pick<CartLine, 'selectCount'> & Partial<CartLine>,
): PickerState {
  const cart = putLine(state.cart, row, change)
  return change.retailPrice === undefined
    ? { ...state, cart }
    : withRows({ ...state, cart }, rows => takePrices(rows, cart))
}

export const lineRemoved = (state: PickerState, id: string): PickerState => ({
  ...state,
  cart: removeLine(state.cart, id),
})

/** Packing and unpacking move stock between two levels, in the list and in the cart. */
export const converted = (state: PickerState, conversion: Conversion): PickerState => ({
  ...withRows(state, rows => afterConversion(rows, conversion)),
  cart: afterConversion(state.cart, conversion),
})

const withRows = (state: PickerState, change: (rows: PickerRow[]) => PickerRow[]): PickerState => ({
  ...state,
  rows: change(state.rows),
  hits: state.hits && change(state.hits),
})

/** Prices changed in the cart show in the list too, and stay there when the line goes. */
function takePrices(rows: PickerRow[], cart: CartLine[]): PickerRow[] {
  if (cart.length === 0) return rows
  const lines = new Map(cart.map(line => [line.id, line]))
  return rows.map(row => {
    const { retailPrice, memberPrice } = lines.get(row.id) ?? row
    return retailPrice === row.retailPrice && memberPrice === row.memberPrice
      ? row
      : { ...row, retailPrice, memberPrice }
  })
}
