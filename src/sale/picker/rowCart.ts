import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { packageChosen } from '../../cart/offer'
import { stepDown } from '../../cart/quantity'
import { askForHit, searchTextOf } from '../../cart/scanSearch'
import { choosePackage } from '../../goods/choosePackage'
import { cutToAddress } from '../../goods/scan/scan'
import type { LineChange } from '../lineRules'
import type { CartLine, PickerRow } from '../records'
import {
  cartCleared,
  lineBeforeMore,
  lineChanged,
  lineRemoved,
  type PickerState,
  type Scan,
  scanned,
  scannedLine,
  scansDropped,
  searched,
} from './picker'

export interface CartWays {
  start: PickerState
  /** The dialog of a line, which may refuse it unasked; undefined when nothing was taken. */
  askLine(line: CartLine, place: 'picker' | 'cart'): Promise<LineChange | undefined>
  /** The clerk has taken the last line out. */
  onEmptied?(): void
}

interface Holder extends CartWays {
  /** Another package level is listed where the tapped one stood. */
  tradesPlaces: boolean
  /** Keeps what the next page needs, and draws. */
  onChange(next: PickerState, before: PickerState): void
}

/** The half of a picker that searches its rows and fills a cart from them, wherever they were loaded from. */
export function rowCart({ start, askLine, onEmptied, tradesPlaces, onChange }: Holder) {
  let state = start

  function show(next: PickerState) {
    const before = state
    state = next
    onChange(next, before)
  }

  function showFewerLines(next: PickerState) {
    if (next.cart.length === 0) onEmptied?.()
    show(next)
  }

  const lineOf = (row: PickerRow) => state.cart.find(line => line.id === row.id)

  async function answerLine(row: PickerRow, place: 'picker' | 'cart', line: CartLine): Promise<void> {
    const known = state.scans
    const change = await askLine(line, place)
    if (!change) return show(scansDropped(state, row.id))
    const beforeMore = lineBeforeMore(state, row, known, change)
    show(beforeMore ?? lineChanged(state, row, change))
    if (beforeMore) await answerLine(row, place, scannedLine(state, row))
  }
  /** Asks for count and prices of a goods, in the cart or not. A scan may have left the choice between several. */
  const askForLine = (row: PickerRow) => inTurn(row.id, () => answerLine(row, 'picker', scannedLine(state, row)))

  /** Searches for a text that was not typed, such as a scan; a single hit is asked for its count at once. */
  async function searchAllGoods(code: string, scan: Scan) {
    show(scanned(state, code, scan))
    await askForHit(state.hits, askForLine)
  }

  return {
    state: () => state,
    show,
    lineOf,
    askForLine,
    search: (text: string) => show(searched(state, text)),
    searchAllGoods,

    /** An address that nobody knows is searched as it is; what is found keeps the scan for the order. */
    async scan(code: string, text: string, isFurther = false) {
      await searchAllGoods((await searchTextOf(code, text)) ?? code, { note: cutToAddress(text), isFurther })
    },

    async pickGoodsPackage(row: PickerRow) {
      const chosen = await choosePackage(row)
      if (chosen) show(packageChosen(state, row.id, chosen, tradesPlaces))
    },

    decreaseRowQuantity(row: PickerRow) {
      const selectCount = stepDown(lineOf(row)?.selectCount)
      const fewer = scansDropped(state, row.id)
      if (selectCount > 0) show(lineChanged(fewer, row, { selectCount }))
      else showFewerLines(lineRemoved(fewer, row.id))
    },
    edit: (line: CartLine) => inTurn(line.id, () => answerLine(line, 'cart', lineOf(line) ?? line)),
    del: (line: CartLine) => showFewerLines(lineRemoved(state, line.id)),
    async confirmClearCart() {
      if (await mayClearCart()) showFewerLines(cartCleared(state))
    },
  }
}
