import { mayClearCart } from '../../cart/Cart'
import { tellOfGoneGoods } from '../../cart/goneGoods'
import { cartKeys } from '../../cart/keys'
import { isPositive } from '../../cart/lines'
import { findRows, type Offer, onlyHit, packageChosen, takePrices, withRows } from '../../cart/offer'
import { wholeStep } from '../../cart/quantity'
import { quitOrders } from '../../cart/quitOrders'
import { scannedPieces } from '../../cart/scannedPieces'
import { askForHit, searchTextOf } from '../../cart/scanSearch'
import type { SortChoice } from '../../cart/sort'
import { forgetHandedScan, handedScan } from '../../cart/useOrderScan'
import { getUrlParam, openOrReturn, replace } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg, passes } from '../../core/tell'
import { choosePackage } from '../../goods/choosePackage'
import { forgetNewGoods } from '../../goods/keys'
import { type GoodsFilter, noFilter } from '../../goods/list/filters'
import { tellUnknownCode } from '../../goods/scan/traceCode'
import { askedLine, boughtLines, buy, cartChecks, lineOf, showAddGoods, stillBought, withoutLine } from '../cart'
import { purchaseDrafts, purchaseFlow, purchaseKeys } from '../keys'
import { askPurchaseLine } from '../lineDialog'
import { inCart, type LinePlace, onRow } from '../lineRules'
import type { CatalogueLevel, PurchaseLine, PurchaseRow } from '../records'
import { buildRows, catalogueNaming, defaultSort } from './catalogue'

interface State extends Offer<PurchaseRow> {
  text: string
  /** What the rows were loaded with. */
  filter: GoodsFilter
  sort?: SortChoice
  cart: PurchaseLine[]
}

/** The purchase picker: its state, and what the clerk does to it. */
export function createPurchasePicker(redraw: () => void) {
  const addsToOrder = getUrlParam('type') === 'popup'
  const picked = purchaseDrafts.purchasePicked(purchaseFlow.run())
  /** The cart of the purchase that is gone on with, as it was found. */
  let begun = purchaseKeys.categoryGWC.get()
  let state: State = { rows: [], text: '', filter: noFilter, cart: (addsToOrder && picked.get()) || begun || [] }
  let newestLoad = 0
  /** Created goods come into the cart with the catalogue, whose load may have failed. */
  let hasTakenCreated = false
  const scans = scannedPieces()

  function show(next: State) {
    state = next
    redraw()
  }
  const showSearched = (next: State) => show({ ...next, hits: findRows(next.rows, next, catalogueNaming) })
  const priced = (rows: PurchaseRow[], cart: PurchaseLine[]) =>
    takePrices<CatalogueLevel>(rows, boughtLines(cart), ['costPrice']) as PurchaseRow[]

  /**
   * At every change, for a reload and the device's back key. An order that is added to takes over what was picked only
   * when the picker goes forward, so that is kept apart.
   */
  function keepCart(cart: PurchaseLine[]) {
    if (addsToOrder) return picked.set(cart)
    if (begun && !begun.some(line => lineOf(cart, line.id))) {
      begun = undefined
      purchaseFlow.end()
    }
    if (cart.length > 0) purchaseKeys.categoryGWC.set(cart)
    else purchaseKeys.categoryGWC.remove()
  }

  function showCart(cart: PurchaseLine[]) {
    keepCart(cart)
    scans.forget(state.cart.flatMap(({ id }) => (lineOf(cart, id) ? [] : id)))
    if (hasTakenCreated) {
      const created = stillBought(cart, cartKeys.addGoodsArr.get() ?? [])
      if (created.length > 0) cartKeys.addGoodsArr.set(created)
      else cartKeys.addGoodsArr.remove()
    }
    show(withRows({ ...state, cart }, rows => priced(rows, cart)))
  }

  async function loadGoodslist(filter: GoodsFilter) {
    const request = ++newestLoad
    const sort = purchaseKeys.purchaseSortStorage.get() ?? defaultSort
    const levels = await $list<CatalogueLevel>({ url: '/Api/Goods/AllGoodsApp', loading: 'covered', lostMsg })
    if (request !== newestLoad) return
    showSearched({ ...state, filter, sort, rows: priced(buildRows(levels, filter.goodsType, sort), state.cart) })
    tellOfGoneGoods(
      boughtLines(state.cart).map(({ id, goodName }) => ({ id, name: goodName })),
      levels,
    )
  }

  async function loadCart() {
    await loadGoodslist(noFilter)
    hasTakenCreated = true
    showCart(showAddGoods(state.cart, state.rows, cartKeys.addGoodsArr.get() ?? []))
  }

  const askLine = (goods: CatalogueLevel, place: LinePlace) =>
    scans.ask(goods.id, async pieces => {
      const change = await askPurchaseLine(askedLine(state.cart, goods, pieces), place)
      if (change) showCart(buy(state.cart, goods, change))
      return change !== undefined
    })

  /** Searches for a text that was not typed; a single hit is asked for its count at once, shown in the list or not. */
  async function searchAllGoods(text: string, code = text) {
    showSearched({ ...state, text })
    await askForHit(state.hits, hit => {
      scans.add(hit.id, code)
      return askLine(hit, onRow)
    })
  }

  async function goForward(page: string) {
    if (!hasTakenCreated && cartKeys.addGoodsArr.get()?.some(({ number }) => isPositive(number))) await loadCart()
    if (!begun && !addsToOrder) purchaseFlow.end()
    purchaseKeys.categoryGWC.set(state.cart)
    picked.remove()
    cartKeys.addGoodsArr.remove()
    forgetHandedScan()
    openOrReturn(page)
  }

  const del = (line: PurchaseLine) => showCart(withoutLine(state.cart, line))

  return {
    state: () => state,

    async begin() {
      await loadCart()
      const { wanted, label } = handedScan()
      if (wanted) void searchAllGoods(wanted, label).then(() => onlyHit(state) && forgetHandedScan())
    },
    loadGoodslist,
    search: (text: string) => showSearched({ ...state, text }),

    async scan(code: string, text: string) {
      // Only a scheme in small letters makes a traceability address here.
      const wanted = /^[a-z]+:/.test(code) ? await searchTextOf(code, text) : code
      if (wanted) await searchAllGoods(wanted, code)
      else tellUnknownCode()
    },

    step(row: PurchaseRow, step: 1 | -1): Promise<void> | void {
      const line = lineOf(state.cart, row.id)
      // It would be booked as bought for nothing, and the order does not ask for prices.
      if (!line && !isPositive(row.costPrice) && !row.isZeroPriceGoods) return askLine(row, onRow)
      const number = wholeStep(line?.number, step)
      if (number > 0) showCart(buy(state.cart, row, { number }))
      else if (line) del(line)
    },
    /** The dialog (弹出框) of a goods, in the cart or not. */
    tanchukuang: (row: PurchaseRow) => askLine(row, onRow),
    async pickGoodsPackage(row: PurchaseRow) {
      const chosen = await choosePackage({ ...row, goodsName: row.goodName })
      if (chosen) show(packageChosen(state, row.id, chosen))
    },

    edit: (line: PurchaseLine) => askLine(line, inCart),
    del,
    async clear() {
      if (await mayClearCart()) showCart([])
    },

    /** To the order screen that opened the picker, or first to the choice of a supplier. */
    next() {
      if (passes(cartChecks, state.cart)) goForward(addsToOrder ? 'jinhuo_wyjh' : 'jinhuo_wyjh_xzgys')
    },
    createGoods() {
      // The device's back key leaves the form without its knowing.
      forgetNewGoods()
      goForward('jinhuo_wyjh_tjjhsp')
    },
    async leaveFor(page: string) {
      if (!(await quitOrders(state.cart.length))) return
      cartKeys.addGoodsArr.remove()
      purchaseKeys.categoryGWC.remove()
      purchaseFlow.end()
      replace(page)
    },
  }
}
