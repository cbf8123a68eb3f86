import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { removeLine } from '../../cart/lines'
import { countAfterPlus, wholeStep } from '../../cart/quantity'
import { toast } from '../../core/tell'
import { type Amount, decimal } from '../../core/values/money'
import type { WarehouseRecord } from '../../stock/records'
import { warehouseLabel } from '../../stock/warehouses'
import type { Choice } from '../records'
import { askPurchaseReturnLine } from './lineDialog'
import { type LinePlace, withoutPrices } from './lineRules'
import type { PickerProfile } from './profile'
import { chosenFields, type ReturnCartLine, returnCartLine, type StockRow, setgoods } from './returnCart'

interface State {
  warehouse?: WarehouseRecord
  lines: ReturnCartLine[]
  /** Return prices by goods id: a row keeps its own while its count is 0. */
  prices: Record<string, Amount>
}

/** The cart of the return picker, and what the clerk does to it. */
export function createReturnCart(redraw: () => void, profile: PickerProfile, hidesPrices: () => boolean) {
  let state: State = { lines: [], prices: {} }

  function show(change: Partial<State>) {
    state = { ...state, ...change }
    redraw()
  }

  const lineOf = (row: StockRow) => state.lines.find(({ goodsId }) => goodsId === row.id)
  const priceOf = (row: StockRow) => lineOf(row)?.costPrice ?? state.prices[row.id] ?? row.costPrice
  const put = (line: ReturnCartLine, choice: Choice) =>
    show({ lines: setgoods(state.lines, line, choice), prices: { ...state.prices, [line.goodsId]: choice.price } })

  /** A row as a line: with the stock that it shows, and the count and price chosen so far. */
  const asLine = (row: StockRow) => ({
    ...returnCartLine(row, { wareHouseId: state.warehouse!.id, wareHouseName: warehouseLabel(state.warehouse!) }),
    ...profile.ownFields?.(row, hidesPrices()),
    ...(lineOf(row) && { id: lineOf(row)!.id }),
    ...chosenFields({ count: lineOf(row)?.quantity ?? 1, price: priceOf(row) }),
  })

  const askLine = (line: ReturnCartLine, place: LinePlace) =>
    inTurn(line.goodsId, async () => {
      const choice = await askPurchaseReturnLine(line, hidesPrices() ? withoutPrices(place) : place)
      if (choice) put(line, choice)
    })

  return {
    state: () => state,
    lineOf,
    priceOf,
    /** A return holds goods of one warehouse: lines of another are dropped. */
    begin: (warehouse: WarehouseRecord, lines: ReturnCartLine[] = []) =>
      show({ warehouse, lines: lines.filter(line => line.wareHouseId === warehouse.id), prices: {} }),

    step(row: StockRow, step: 1 | -1) {
      const before = lineOf(row)?.quantity
      const count = step > 0 ? countAfterPlus(row.goodsQuantity, before) : wholeStep(before, step)
      if (count === undefined) toast('库存不足')
      else put(asLine(row), { count, price: priceOf(row) })
    },
    /** The dialog (弹出框) of a goods, in the cart or not. */
    tanchukuang: (row: StockRow) =>
      decimal(row.goodsQuantity).eq(0) ? toast('该商品库存为0，请先调整商品库存') : askLine(asLine(row), profile.onRow),
    edit: (line: ReturnCartLine) => askLine(line, profile.inCart),
    del: ({ id }: ReturnCartLine) => show({ lines: removeLine(state.lines, id) }),
    async clear() {
      if (await mayClearCart()) show({ lines: [] })
    },
  }
}
