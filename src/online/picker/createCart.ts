import { tellOfGoneGoods } from '../../cart/goneGoods'
import { stepUpToStock } from '../../cart/quantity'
import { forgetHandedScan, handedScan } from '../../cart/useOrderScan'
import { alert, toast } from '../../core/tell'
import { noFilter } from '../../goods/list/filters'
import type { LineChange } from '../../sale/lineRules'
import { lineChanged, loaded, newPicker, type PickerState, searched } from '../../sale/picker/picker'
import { rowCart } from '../../sale/picker/rowCart'
import { NO_PRICE } from '../../sale/picker/stockCart'
import type { CartLine } from '../../sale/records'
import { stockKeys } from '../../stock/keys'
import { keepCart, type OnlineRow, type Partner, type PartnerPrice, type Trade } from '../order/cart'
import { asOffered } from './rows'

/** In what the two pickers fill their carts differently. */
interface Ways {
  trade: Trade
  partner(): Partner | undefined
  isPriced(row: OnlineRow): boolean
  /** The price that is the partner's to change. */
  theirPrice?: PartnerPrice
  soldOutText: string
  /** Plus was tapped, and all the stock is in the cart. */
  onShortage(row: OnlineRow): unknown
  /** A goods was chosen that the buyer's catalogue lacks. */
  offerToAdd(row: OnlineRow): Promise<unknown>
  askLine(line: CartLine): Promise<LineChange | undefined>
}

/** What a picker chooses from: asked for once, and again when it did not come. */
export function askedOnce<Answer>(ask: () => Promise<Answer>): () => Promise<Answer> {
  let asked: Promise<Answer> | undefined
  return () => {
    asked ??= ask().catch(failure => {
      asked = undefined
      throw failure
    })
    return asked
  }
}

/** The cart of an online picker. It is kept at every change, with the partner that it is for. */
export function createCart(ways: Ways, lines: CartLine[], redraw: () => void) {
  let newestLoad = 0
  const cart = rowCart({
    start: newPicker(lines),
    tradesPlaces: false,
    onChange(next, before) {
      if (next.cart !== before.cart) keepCart(ways.trade, next.cart, ways.partner())
      redraw()
    },
    async askLine(line: CartLine & OnlineRow) {
      if (!line.isAbleSaleOrPurchase) await ways.offerToAdd(line)
      else if (!(line.goodsQuantity > 0)) toast(ways.soldOutText)
      else if (!ways.isPriced(line)) toast(NO_PRICE)
      else return ways.askLine(line)
    },
  })

  return {
    ...cart,

    /** Answers the rows unless they were asked for again meanwhile, perhaps for another partner. */
    async newest<Row>(asked: Promise<Row[]>) {
      const load = ++newestLoad
      const rows = await asked
      return load === newestLoad ? rows : undefined
    },

    /** Ends search and filter, but for the class: that is chosen anew with the next load. */
    resetSearch() {
      const { filter } = cart.state()
      cart.show(searched({ ...cart.state(), filter: { ...noFilter, goodsType: filter.goodsType } }, ''))
    },

    /** What changes with newly loaded goods: a class narrows them until they are loaded again. */
    reloaded(changes: Partial<PickerState>): PickerState {
      const now = cart.state()
      const filter = now.stock.length > 0 ? { ...now.filter, goodsType: '' } : now.filter
      return { ...now, filter, ...changes }
    },

    /** Shows the rows that have come. Whatever the cart holds beyond `offered` is told, since the whole order would be refused. */
    offer(state: PickerState, rows: OnlineRow[], offered: { id: string }[] = rows) {
      const { lines, changes } = asOffered(state.cart, rows, ways)
      cart.show(loaded({ ...state, cart: lines }, rows))
      if (changes.length > 0) alert(changes.join('；'), '购物车中的商品有变化')
      tellOfGoneGoods(
        cart.state().cart.map(({ id, goodsName }) => ({ id, name: goodsName })),
        offered,
      )
    },

    /** What was scanned on the confirm screen. */
    async searchHandedCode() {
      const { wanted, label } = handedScan()
      forgetHandedScan()
      if (wanted) await cart.searchAllGoods(wanted, { note: label, isFurther: true })
    },

    increaseRowQuantity(row: OnlineRow) {
      stockKeys.dbcbGoodsName.set(row.goodsName)
      const line = cart.lineOf(row)
      const selectCount = stepUpToStock(row.goodsQuantity, line?.selectCount)
      if (selectCount === undefined) ways.onShortage(row)
      else if (line || ways.isPriced(row)) cart.show(lineChanged(cart.state(), row, { selectCount }))
      else toast(NO_PRICE)
    },
  }
}

export type OnlineCart = ReturnType<typeof createCart>
