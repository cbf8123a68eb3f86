import { accountKeys } from '../../account/keys'
import { mayClearCart } from '../../cart/Cart'
import { stepDown, stepUp } from '../../cart/quantity'
import { mayChangeWarehouse } from '../../cart/WarehouseBar'
import { getUrlParam, keepArguments, open } from '../../core/address'
import { toast } from '../../core/tell'
import { goodsTitle } from '../../goods/goodsTitle'
import { packSources } from '../../stock/convert'
import { stockKeys } from '../../stock/keys'
import { openPackDialog } from '../../stock/packDialog'
import { loadGysList } from '../../stock/quickPurchaseDialog'
import type { StockLine, WarehouseRecord } from '../../stock/records'
import { chooseTransferStoreHouse } from '../../stock/shortage'
import { getCKList } from '../../stock/warehouses'
import { saleKeys } from '../keys'
import { beginSale, endPrescriptionSale, followCart, resumeSale } from '../leaving'
import { openLineDialog } from '../lineDialog'
import type { SaleProfile } from '../profile'
import type { CartLine, PickerRow } from '../records'
import { browseStock } from './browseStock'
import { newLine } from './cart'
import { announcedFill } from './fills'
import { converted, lineChanged, lineRemoved, newPicker, type PickerState } from './picker'

/** What a programme demands of a sale beyond the shop's own rules. */
export interface PickerTerms {
  /** Marks the goods that it sells, in the request for the stock and when one runs short. */
  goods: Pick<StockLine, 'isZeroPriceGoods'>
  /** The crop that the picker begins with. */
  crop: PickerState['crop']
  /** Whether a tap on a row asks for its count. */
  opensRows: boolean
  /** Why the plus button adds nothing now, and why the cart does not go on. */
  refusesPlus(state: PickerState): string | undefined
  refusesCart(state: PickerState): string | undefined
}

/** Tells of a goods that cannot be picked for want of a price. */
export function lacksPrice({ retailPrice, memberPrice }: PickerRow): boolean {
  if (retailPrice && memberPrice) return false
  toast('该商品价格未设置，请到商品详情页面设置')
  return true
}

/** A sale picker: its state, and what the clerk does to it. The cart is kept for the next page at every change. */
export function createPicker(profile: SaleProfile, redraw: () => void, terms?: PickerTerms) {
  const { keys, pages, picker: ways } = profile
  const keepsCart = getUrlParam('CK') !== null
  const isUnderWay =
    profile.beginsWithBuyer || getUrlParam('type') === 'popup' || (keepsCart && keys.cart.get()?.length)
  if (isUnderWay) resumeSale(profile)
  else beginSale(profile)
  const fill = profile.sellsPrescriptions ? announcedFill() : undefined
  const followsFormula = profile.sellsPrescriptions && getUrlParam('isDoc') === 'ok'
  const followsPrescription = () => profile.sellsPrescriptions && saleKeys.isPrescriptionSale.get()
  let state: PickerState = { ...newPicker((keepsCart && keys.cart.get()) || []), crop: terms?.crop }

  function show(next: PickerState) {
    if (next.cart !== state.cart) {
      keys.cart.set(next.cart)
      followCart(profile, next.cart)
    }
    // A reload and the way back lead to this cart and its warehouse.
    const CK = next.warehouse?.id
    if (next.cart.length > 0 && CK !== getUrlParam('CK')) keepArguments({ CK })
    state = next
    redraw()
  }

  const stock = browseStock(ways, {
    state: () => state,
    show,
    askForLine: row => picker.askForLine(row),
    fill,
    goods: terms?.goods,
  })
  const { loadSearchGoods } = stock

  const lineOf = (row: PickerRow) => state.cart.find(line => line.id === row.id)

  /** A sale from a prescription takes no other goods, and nobody takes a suit that lacks a part. */
  function isRefused(row: PickerRow): boolean {
    if (followsPrescription() && !lineOf(row)) {
      toast('当前销售商品为处方中商品，若要新增商品，请到处方菜单中新增!')
    } else if (row.isIncomplete) toast('该套装有下架产品')
    else return false
    return true
  }

  async function solveShortage(row: PickerRow) {
    const mayPurchase = accountKeys.tempMenus.get()?.some(entry => entry.name === '我要进货')
    if (!mayPurchase || row.goodsSuitList) return toast('库存不足')
    const { id: goodsId, wareHouseId, packageUnit: unit } = row
    const goodsName = goodsTitle(row.goodsName, row.specifications)
    const canPack = packSources(row, state.rows, state.cart).length
    const outcome = await chooseTransferStoreHouse(
      { goodsId, goodsName, wareHouseId, unit, canPack, ...terms?.goods },
      [row],
    )
    if (outcome === 'pack') await picker.manuTransferGoods(row)
    if (outcome === 'dealt') await loadSearchGoods()
  }

  function showFewerLines(next: PickerState) {
    if (profile.sellsPrescriptions && next.cart.length === 0) endPrescriptionSale()
    show(next)
  }

  const picker = {
    ...stock,

    /** Begins with the warehouse of the cart that the checkout sent back, or the default one. */
    async begin() {
      followCart(profile, state.cart)
      loadGysList()
      const warehouses = await getCKList()
      await loadSearchGoods(warehouses.find(({ id }) => id === getUrlParam('CK')) ?? warehouses[0])
      const wanted = getUrlParam('rgNum')
      if (wanted) await picker.searchAllGoods(wanted)
    },

    increaseRowQuantity(row: PickerRow): Promise<void> | void {
      const refusal = terms?.refusesPlus(state)
      if (refusal) return toast(refusal)
      if (isRefused(row)) return
      stockKeys.dbcbGoodsName.set(row.goodsName)
      const line = lineOf(row)
      const selectCount = stepUp(row.goodsQuantity, line?.selectCount)
      if (selectCount === undefined) return solveShortage(row)
      // A goods without the price of this kind of sale would go for nothing.
      if (!line && !row[ways.listPrice]) return picker.askForLine(row)
      if (line || !lacksPrice(row)) show(lineChanged(state, row, { selectCount }))
    },

    decreaseRowQuantity(row: PickerRow) {
      const selectCount = stepDown(lineOf(row)?.selectCount)
      if (selectCount > 0) show(lineChanged(state, row, { selectCount }))
      else showFewerLines(lineRemoved(state, row.id))
    },

    /** Asks for count and prices of a goods, in the cart or not. */
    async askForLine(row: PickerRow): Promise<void> {
      if (isRefused(row)) return
      const line = lineOf(row) ?? newLine(row)
      if (!line.goodsQuantity) return ways.onSoldOut()
      if (lacksPrice(line)) return
      const change = await openLineDialog(line, profile.lines, 'picker', ways.listPrice)
      if (change) show(lineChanged(state, row, change))
    },

    /** Asks the same of a line in the cart, which `del` takes out. */
    async edit(line: CartLine) {
      const change = await openLineDialog(line, profile.lines, 'cart', ways.listPrice)
      if (change) show(lineChanged(state, line, change))
    },
    del: (line: CartLine) => showFewerLines(lineRemoved(state, line.id)),
    async confirmClearCart() {
      if (await mayClearCart()) showFewerLines({ ...state, cart: [] })
    },

    /** Packs or unpacks other levels of a goods into this one. */
    async manuTransferGoods(row: PickerRow) {
      const conversion = await openPackDialog(
        row,
        packSources(row, state.rows, state.cart),
        row.wareHouseId,
        loadSearchGoods,
        ways.packStockLabel,
      )
      if (conversion) show(converted(state, conversion))
    },

    /** The cart belongs to its warehouse, so another one begins with an empty cart. */
    async changeWarehouse(warehouse: WarehouseRecord) {
      if (warehouse.id === state.warehouse?.id) return loadSearchGoods()
      if (!(await mayChangeWarehouse(state.cart.length))) return
      await loadSearchGoods(warehouse, { cart: [] })
    },

    /** Hands the cart on: to the checkout that opened the picker, or first to the choice of a buyer. */
    proceedWithPickedGoods() {
      const refusal = terms?.refusesCart(state)
      if (refusal) return toast(refusal)
      const cart = state.cart.filter(line => Number(line.selectCount) > 0)
      if (followsPrescription()) saleKeys.prescriptionSale.set(cart)
      else keys.cart.set(cart)
      if (followsFormula) saleKeys.isDoc.set('ok')
      keepArguments({ rgNum: undefined })
      open(profile.beginsWithBuyer || getUrlParam('type') === 'popup' ? pages.checkout : pages.buyer)
    },
  }
  return picker
}

export type Picker = ReturnType<typeof createPicker>
