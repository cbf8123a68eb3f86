/** The sale picker as it stands: the stock it offers, what is searched, and the cart. Each function gives the next state. */

import { putLine, removeLine } from '../../cart/lines'
import { findRows, type Offer, stockNaming, takePrices, withRows } from '../../cart/offer'
import type { SortChoice } from '../../cart/sort'
import { type GoodsFilter, noFilter } from '../../goods/list/filters'
import type { MemberCropRecord } from '../../members/records'
import { afterConversion, type Conversion } from '../../stock/convert'
import type { WarehouseRecord } from '../../stock/records'
import { allPrices } from '../prices'
import type { CartLine, PickerRow } from '../records'
import { newLine, renewStock } from './cart'
import { ofClass } from './pickerRows'

export interface PickerState extends Offer<PickerRow> {
  /** The warehouse that the rows and the cart belong to; absent until its stock has come. */
  warehouse?: WarehouseRecord
  /** Every row of the warehouse that belongs to the confirmed class. */
  rows: PickerRow[]
  text: string
  /** As confirmed. */
  filter: GoodsFilter
  /** The order in which the rows were loaded. */
  sort?: SortChoice
  /** The tags of the warehouse's suits, which no list of the server names. */
  suitTags: string[]
  /** Only the goods that are bound to this crop of the buyer are offered. */
  crop?: MemberCropRecord
  cart: CartLine[]
}

export const newPicker = (cart: CartLine[]): PickerState => ({
  rows: [],
  text: '',
  filter: noFilter,
  suitTags: [],
  cart,
})

/** New stock of the warehouse: the cart learns what is left, and the search in force finds anew. */
export function loaded(state: PickerState, stock: PickerRow[]): PickerState {
  const rows = pricedAs(ofClass(stock, state.filter.goodsType), state.cart)
  return {
    ...state,
    rows,
    hits: findRows(rows, state, stockNaming),
    cart: renewStock(state.cart, stock),
    suitTags: stock.flatMap(row => (row.goodsSuitList && row.goodsClassLabel) || []),
  }
}

export const searched = (state: PickerState, text: string): PickerState => ({
  ...state,
  text,
  hits: findRows(state.rows, { ...state, text }, stockNaming),
})

/** A scanned text is searched and noted on what it finds; the order takes its traceability codes from there. */
export function scanned(state: PickerState, code: string, note: string): PickerState {
  const found = searched(state, code)
  const ids = new Set(found.hits?.map(row => row.id))
  const noted = <Row extends PickerRow>(rows: Row[]) =>
    rows.map(row => (ids.has(row.id) ? { ...row, qrCodeList: [...(row.qrCodeList ?? []), note] } : row))
  return { ...withRows(found, noted), cart: noted(found.cart) }
}

/** Sets the count of a goods in the cart, and its prices when they were changed. */
export function lineChanged(
  state: PickerState,
  row: PickerRow,
  change: Pick<CartLine, 'selectCount'> & Partial<CartLine>,
): PickerState {
  const cart = putLine(state.cart, newLine(row), change)
  return !allPrices.some(price => price in change)
    ? { ...state, cart }
    : withRows({ ...state, cart }, rows => pricedAs(rows, cart))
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

const pricedAs = (rows: PickerRow[], cart: CartLine[]) => takePrices(rows, cart, allPrices)
