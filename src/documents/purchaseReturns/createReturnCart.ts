import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { isPositive, removeLine } from '../../cart/lines'
import { countAfterPlus, wholeStep } from '../../cart/quantity'
import { scannedPieces } from '../../cart/scannedPieces'
import { currentPage, getUrlParam, keepArguments } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { type Amount, decimal } from '../../core/values/money'
import type { WarehouseRecord } from '../../stock/records'
import { defaultWarehouse, warehouseLabel } from '../../stock/warehouses'
import { purchaseReturnFlow, returnDrafts } from '../keys'
import type { Choice } from '../records'
import { askPurchaseReturnLine, restocked } from './lineDialog'
import { type LinePlace, withoutPrices } from './lineRules'
import type { PickerProfile } from './profile'
import { chosenFields, type ReturnCartLine, returnCartLine, type StockRow, setgoods, withPieces } from './returnCart'

interface State {
  warehouse?: WarehouseRecord
  lines: ReturnCartLine[]
  /** Return prices by goods id: a row keeps its own while its count is 0. */
  prices: Record<string, Amount>
}

/** The cart of the return picker, and what the clerk does to it. */
export function createReturnCart(redraw: () => void, profile: PickerProfile, hidesPrices: () => boolean) {
  const categorytuihuo = returnDrafts.categorytuihuo(currentPage())
  const addsToOrder = getUrlParam('type') === 'popup'
  const picked = returnDrafts.returnPicked(purchaseReturnFlow.run())
  // Opened by the menu, the next return begins: one that was left unfinished is not gone on with unasked.
  const isBegun = addsToOrder || getUrlParam('CK') !== null
  const found = (isBegun && ((addsToOrder && picked.get()) || categorytuihuo.get())) || []
  /** The cart that is gone on with. */
  let begun = found
  let state: State = { lines: [], prices: {} }
  /** The clerk has taken the last line out. */
  let isEmptied = false
  const scans = scannedPieces()

  function show(change: Partial<State>) {
    state = { ...state, ...change }
    redraw()
  }

  /**
   * Keeps the cart at every change, for a reload and the device's back key. A picker that was opened by an order keeps
   * it apart: the order takes it over only when the clerk goes forward. Until something is picked, the cart that
   * another picker has left stays.
   */
  function keepCart(lines: ReturnCartLine[]) {
    if (lines.length + state.lines.length === 0) return
    if (addsToOrder) return picked.set(lines)
    if (!begun.some(({ id }) => lines.some(line => line.id === id))) {
      begun = lines
      purchaseReturnFlow.end()
    }
    if (lines.length > 0) categorytuihuo.set(lines)
    else categorytuihuo.remove()
  }

  function showCart(lines: ReturnCartLine[], change?: Partial<State>) {
    keepCart(lines)
    scans.forget(state.lines.flatMap(({ goodsId }) => (lines.some(line => line.goodsId === goodsId) ? [] : goodsId)))
    isEmptied = lines.length === 0 && (isEmptied || state.lines.length > 0)
    const isTouched = lines.length + state.lines.length > 0
    show({ ...change, lines })
    // A reload and the way back lead to this cart.
    if (isTouched) keepArguments({ CK: state.warehouse?.id })
  }

  const lineOf = (row: StockRow) => state.lines.find(({ goodsId }) => goodsId === row.id)
  const priceOf = (row: StockRow) => lineOf(row)?.costPrice ?? state.prices[row.id] ?? row.costPrice
  const put = (line: ReturnCartLine, choice: Choice) =>
    showCart(setgoods(state.lines, line, choice), { prices: { ...state.prices, [line.goodsId]: choice.price } })

  /** A row as a line: with the stock that it shows, and the count and price chosen so far. */
  const asLine = (row: StockRow) => ({
    ...returnCartLine(row, { wareHouseId: state.warehouse!.id, wareHouseName: warehouseLabel(state.warehouse!) }),
    ...profile.ownFields?.(row, hidesPrices()),
    ...chosenFields({ count: lineOf(row)?.quantity ?? 1, price: priceOf(row) }),
  })

  async function askLine(line: ReturnCartLine, place: LinePlace) {
    const choice = await askPurchaseReturnLine(line, hidesPrices() ? withoutPrices(place) : place)
    if (choice) put(line, choice)
    return choice !== undefined
  }
  const ask = (row: StockRow) =>
    scans.ask(row.id, pieces => askLine(withPieces(asLine(row), lineOf(row), pieces), profile.onRow))

  return {
    state: () => state,
    lineOf,
    priceOf,
    /** Of a package level: the list shows its goods at the one that was picked before. */
    wasPicked: (row: StockRow) => found.some(({ goodsId }) => goodsId === row.id),
    /** Goes on with the cart that was left, in its warehouse or else the one that is `named`. */
    begin(warehouses: WarehouseRecord[], named?: string | null) {
      const wanted = begun[0]?.wareHouseId ?? named
      const warehouse = warehouses.find(({ id }) => id === wanted) ?? defaultWarehouse(warehouses)
      if (warehouse) show({ warehouse, lines: begun.filter(line => line.wareHouseId === warehouse.id) })
      return warehouse
    },
    /** A return holds goods of one warehouse. */
    changeWarehouse: (warehouse: WarehouseRecord) => showCart([], { warehouse, prices: {} }),

    step(row: StockRow, step: 1 | -1) {
      const before = lineOf(row)?.quantity
      const count = step > 0 ? countAfterPlus(row.goodsQuantity, before) : wholeStep(before, step)
      if (count === undefined) return toast('库存不足')
      // It would go back for nothing, and the order does not ask for prices.
      if (before === undefined && !isPositive(priceOf(row)) && !hidesPrices()) return ask(row)
      put(asLine(row), { count, price: priceOf(row) })
    },
    /** The dialog (弹出框) of a goods, in the cart or not. Each piece of it that is `scanned` is one more. */
    tanchukuang(row: StockRow, scanned?: string) {
      if (decimal(row.goodsQuantity).eq(0)) return toast('该商品库存为0，请先调整商品库存')
      if (scanned !== undefined) scans.add(row.id, scanned)
      return ask(row)
    },
    edit: (line: ReturnCartLine) => inTurn(line.goodsId, async () => askLine(await restocked(line), profile.inCart)),
    del: ({ id }: ReturnCartLine) => showCart(removeLine(state.lines, id)),
    async clear() {
      if (await mayClearCart()) showCart([])
    },
    /** For the page that goes on with it. */
    handOn() {
      categorytuihuo.set(state.lines)
      picked.remove()
    },
    giveUp() {
      // Nothing was picked here. What is stored is another picker's cart, or one whose answer was lost, and nobody has
      // agreed to give that up.
      if (state.lines.length === 0 && !isEmptied) return
      categorytuihuo.remove()
      purchaseReturnFlow.end()
    },
  }
}
