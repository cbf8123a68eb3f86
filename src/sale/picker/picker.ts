/** The sale picker as it stands: the stock it offers, what is searched, and the cart. Each function gives the next state. */

import { putLine, removeLine } from '../../cart/lines'
import { findRows, type Offer, stockNaming, takePrices, withRows } from '../../cart/offer'
import type { SortChoice } from '../../cart/sort'
import { type GoodsFilter, noFilter } from '../../goods/list/filters'
import { isAddress } from '../../goods/scan/scan'
import type { MemberCropRecord } from '../../members/records'
import { afterConversion, type Conversion } from '../../stock/moves/convert'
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
  /** All that were loaded, at the store's own prices. */
  stock: PickerRow[]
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
  /** What was scanned and has not joined a line yet, with the goods that it found. */
  scans: (Scan & { goodsIds: string[] })[]
}

export interface Scan {
  /** What the order tells of the piece. */
  note?: string
  /** It was read at the checkout, where the cart stood as it was, so it is one more than that. */
  isFurther?: boolean
}

export const newPicker = (cart: CartLine[]): PickerState => ({
  rows: [],
  stock: [],
  text: '',
  filter: noFilter,
  suitTags: [],
  cart,
  scans: [],
})

/** New stock of the warehouse: the cart learns what is left, and the search in force finds anew. `others` are the store's further warehouses. */
export function loaded(state: PickerState, stock: PickerRow[], others: WarehouseRecord[] = []): PickerState {
  const cart = renewStock(state.cart, stock, others)
  const rows = pricedAs(ofClass(stock, state.filter.goodsType), cart)
  return {
    ...state,
    rows,
    stock,
    hits: findRows(rows, state, stockNaming),
    cart,
    suitTags: stock.flatMap(row => (row.goodsSuitList && row.goodsClassLabel) || []),
  }
}

export const searched = (state: PickerState, text: string): PickerState => ({
  ...state,
  text,
  hits: findRows(state.rows, { ...state, text }, stockNaming),
  // A scan that found one goods waits for its dialog; one that left a choice, only while that is on screen.
  scans: state.scans.filter(scan => scan.goodsIds.length === 1 || text === state.text),
})

/** A scanned text is searched, and its note waits until one of the goods that it finds is taken. */
export function scanned(state: PickerState, code: string, scan: Scan): PickerState {
  const found = searched(state, code)
  return { ...found, scans: [...found.scans, { ...scan, goodsIds: found.hits?.map(row => row.id) ?? [] }] }
}

/** The goods was put back: what was scanned for it is not sold. */
export const scansDropped = (state: PickerState, id: string): PickerState => ({
  ...state,
  scans: state.scans.filter(scan => !scan.goodsIds.includes(id)),
})

const waitingScans = ({ scans }: PickerState, id: string) => scans.filter(scan => scan.goodsIds.includes(id))

/** The pieces of a goods that were scanned: those that its count still covers, and those that wait. A label that is read again is the same piece. */
function scannedPieces(state: PickerState, id: string): Scan[] {
  const line = state.cart.find(line => line.id === id)
  const taken = line?.qrCodeList?.slice(0, Math.floor(Number(line.selectCount))).map((note): Scan => ({ note })) ?? []
  const pieces = [...taken, ...waitingScans(state, id)]
  return pieces.filter(
    ({ note = '' }, index) => !isAddress(note) || pieces.findIndex(piece => piece.note === note) === index,
  )
}

/** The line of a goods, as it is asked for: with no fewer pieces than were scanned. */
export function scannedLine(state: PickerState, row: PickerRow): CartLine {
  const line = state.cart.find(({ id }) => id === row.id)
  const count = line ? Number(line.selectCount) : 0
  const pieces = scannedPieces(state, row.id)
  const wanted = Math.max(pieces.length, count + pieces.filter(piece => piece.isFurther).length)
  return { ...(line ?? newLine(row)), selectCount: Math.max(count || 1, Math.min(wanted, row.goodsQuantity)) }
}

/**
 * Sets the count of a goods in the cart, and its prices when they were changed. What was scanned for it joins
 * the line; the order takes its traceability codes from there.
 */
export function lineChanged(
  state: PickerState,
  row: PickerRow,
  change: Pick<CartLine, 'selectCount'> & Partial<CartLine>,
): PickerState {
  const cart = putLine(state.cart, newLine(row), {
    ...change,
    ...(waitingScans(state, row.id).some(scan => scan.note) && {
      qrCodeList: scannedPieces(state, row.id).flatMap(piece => piece.note ?? []),
    }),
  })
  const next = { ...scansDropped(state, row.id), cart }
  return allPrices.some(price => price in change) ? withRows(next, rows => pricedAs(rows, cart)) : next
}

/**
 * The line as the clerk has answered it, while pieces that were scanned since (beyond the `known` scans) still wait to
 * be asked for; undefined where there are none.
 */
export function lineBeforeMore(
  state: PickerState,
  row: PickerRow,
  known: PickerState['scans'],
  change: Parameters<typeof lineChanged>[2],
): PickerState | undefined {
  const later = state.scans.filter(scan => !known.includes(scan))
  const answered = lineChanged({ ...state, scans: state.scans.filter(scan => known.includes(scan)) }, row, change)
  const next = { ...answered, scans: [...answered.scans, ...later] }
  const isMore = waitingScans(next, row.id).length > 0 && scannedLine(next, row).selectCount > change.selectCount
  return isMore ? next : undefined
}

export const lineRemoved = (state: PickerState, id: string) => withFewerLines(state, removeLine(state.cart, id))
export const cartCleared = (state: PickerState) => withFewerLines(state, [])

/** What a customer has bargained for ends with his last line: the next one pays the store's own prices. */
const withFewerLines = (state: PickerState, cart: CartLine[]): PickerState =>
  withRows({ ...state, cart }, rows => (cart.length > 0 ? rows : pricedAs(rows, state.stock)))

/** Packing and unpacking move stock between two levels, in the list and in the cart. */
export const converted = (state: PickerState, conversion: Conversion): PickerState => ({
  ...withRows(state, rows => afterConversion(rows, conversion)),
  cart: afterConversion(state.cart, conversion),
})

const pricedAs = (rows: PickerRow[], priced: PickerRow[]) => takePrices(rows, priced, allPrices)
