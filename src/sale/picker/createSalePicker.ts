import { mayPurchase } from '../../account/menu'
import { onlyHit } from '../../cart/offer'
import { stepUp } from '../../cart/quantity'
import { forgetHandedScan, handedScan } from '../../cart/useOrderScan'
import { mayChangeWarehouse } from '../../cart/WarehouseBar'
import { getUrlParam, keepArguments, openOrReturn } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { loadGysList } from '../../stock/buying/suppliers'
import { stockKeys } from '../../stock/keys'
import type { StockLine, WarehouseRecord } from '../../stock/records'
import { saleKeys } from '../keys'
import { beginSale, followCart, resumeSale } from '../leaving'
import { askSaleLine } from '../lineDialog'
import { prescribedLines } from '../prescription/prescription'
import type { SaleProfile } from '../profile'
import type { PickerRow } from '../records'
import { announcedFill, endFill, followsFormula } from './fills'
import { lineChanged, newPicker, type PickerState } from './picker'
import { shortageWays } from './shortage'
import { lacksPrice, stockCart } from './stockCart'

/** What a programme demands of a sale beyond the shop's own rules. */
export interface PickerTerms {
  /** Marks the goods that it sells, in the request for the stock and when one runs short. */
  goods: Pick<StockLine, 'isZeroPriceGoods'>
  /** The crop that the picker begins with. */
  crop: PickerState['crop']
  /** Why the plus button adds nothing now, and why the cart does not go on. */
  refusesPlus(state: PickerState): string | undefined
  refusesCart(state: PickerState): string | undefined
  /** What is said of a suit that holds other goods than these. */
  foreignSuit: string
}

/**
 * Puts the warehouse of the cart into the address. The one that stands there may be of before the cart changed its
 * warehouse.
 */
function followCartWarehouse({ keys, beginsWithBuyer }: SaleProfile) {
  const CK = keys.cart.get()?.[0]?.wareHouseId
  if (CK && (beginsWithBuyer || getUrlParam('CK') || getUrlParam('type') === 'popup')) keepArguments({ CK })
}

/** A sale picker: its state, and what the clerk does to it. */
export function createSalePicker(profile: SaleProfile, redraw: () => void, terms?: PickerTerms) {
  const { keys, pages, picker: ways } = profile
  followCartWarehouse(profile)
  const keepsCart = getUrlParam('CK') !== null
  const isUnderWay =
    profile.beginsWithBuyer || getUrlParam('type') === 'popup' || (keepsCart && keys.cart.get()?.length)
  if (isUnderWay) resumeSale(profile)
  else {
    beginSale(profile)
    // The cart was emptied at the checkout, and the dosing formula that had filled it ends with it.
    if (keepsCart) keepArguments({ isDoc: undefined })
  }
  const fill = profile.sellsPrescriptions ? announcedFill() : undefined
  const followsPrescription = () => profile.sellsPrescriptions && saleKeys.isPrescriptionSale.get()

  const stock = stockCart(profile, redraw, {
    start: { ...newPicker((keepsCart && keys.cart.get()) || []), crop: terms?.crop },
    fill,
    goods: terms?.goods,
    async askLine(line, place) {
      if (place === 'picker') {
        if (isRefused(line)) return
        if (!line.goodsQuantity) return void (await ways.onSoldOut())
        if (lacksPrice(line)) return
      }
      const change = await askSaleLine(line, profile.lines, place, ways.listPrice)
      return change && { ...prescribedUse(line), ...change }
    },
    onEmptied: profile.sellsPrescriptions ? endFill : undefined,
  })
  const { state, show, lineOf, loadSearchGoods } = stock
  const { manuTransferGoods, solveShortage } = shortageWays(stock, loadSearchGoods, ways.packStockLabel, terms?.goods)

  /** How a goods of the prescription is used that comes into the cart anew: it was out of stock, or taken out by mistake. */
  function prescribedUse(row: PickerRow) {
    const prescription = followsPrescription() && !lineOf(row) && saleKeys.prescriptionSaleList.get()
    const [line] = prescription ? prescribedLines(prescription.recipeItem ?? [], [row]).lines : []
    return line && { useMethod: line.useMethod }
  }

  /** A sale from a prescription takes no other goods, and nobody takes a suit that lacks a part. */
  function isRefused(row: PickerRow): boolean {
    if (followsPrescription() && !lineOf(row) && !prescribedUse(row)) {
      toast('当前销售商品为处方中商品，若要新增商品，请到处方菜单中新增!')
    } else if (row.isIncomplete) toast(terms?.foreignSuit ?? '该套装有下架产品')
    else return false
    return true
  }

  const picker = {
    ...stock,
    manuTransferGoods,

    async begin() {
      followCart(profile, state().cart)
      loadGysList()
      await stock.loadFirstWarehouse()
      const { wanted, label } = handedScan()
      if (!wanted) return
      await picker.searchAllGoods(wanted, { note: label, isFurther: true })
      if (onlyHit(state())) forgetHandedScan()
    },

    increaseRowQuantity(row: PickerRow): Promise<void> | void {
      const refusal = terms?.refusesPlus(state())
      if (refusal) return toast(refusal)
      if (isRefused(row)) return
      stockKeys.dbcbGoodsName.set(row.goodsName)
      const line = lineOf(row)
      const selectCount = stepUp(row.goodsQuantity, line?.selectCount)
      if (selectCount === undefined) return mayPurchase() && !row.goodsSuitList ? solveShortage(row) : toast('库存不足')
      // A goods without the price of this kind of sale would go for nothing.
      if (!line && !row[ways.listPrice]) return picker.askForLine(row)
      if (line || !lacksPrice(row)) show(lineChanged(state(), row, { ...prescribedUse(row), selectCount }))
    },

    /** The cart belongs to its warehouse, so another one begins with an empty cart. */
    async changeWarehouse(warehouse: WarehouseRecord) {
      if (warehouse.id === state().warehouse?.id) return loadSearchGoods()
      if (!(await mayChangeWarehouse(state().cart.length))) return
      await loadSearchGoods(warehouse, { cart: [] })
    },

    /** Hands the cart on: to the checkout that opened the picker, or first to the choice of a buyer. */
    proceedWithPickedGoods() {
      const refusal = terms?.refusesCart(state())
      if (refusal) return toast(refusal)
      const cart = state().cart.filter(line => Number(line.selectCount) > 0)
      if (followsPrescription()) saleKeys.prescriptionSale.set(cart)
      else keys.cart.set(cart)
      if (profile.sellsPrescriptions && followsFormula()) saleKeys.isDoc.set('ok')
      forgetHandedScan()
      openOrReturn(profile.beginsWithBuyer || getUrlParam('type') === 'popup' ? pages.checkout : pages.buyer)
    },
  }
  return picker
}

export type Picker = ReturnType<typeof createSalePicker>
