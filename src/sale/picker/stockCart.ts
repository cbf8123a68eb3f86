import { getUrlParam, keepArguments } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { getCKList } from '../../stock/warehouses'
import { followCart } from '../leaving'
import type { SaleProfile } from '../profile'
import type { PickerRow } from '../records'
import { browseStock, type StockSource } from './browseStock'
import { isPriced } from './cart'
import { type CartWays, rowCart } from './rowCart'

export const NO_PRICE = '该商品价格未设置，请到商品详情页面设置'

/** Tells of a goods that cannot be picked for want of a price. */
export function lacksPrice(row: PickerRow): boolean {
  if (!isPriced(row)) toast(NO_PRICE)
  return !isPriced(row)
}

/**
 * A warehouse's stock and the cart that is filled from it. The cart is kept for the next page at every change.
 * A picker brings its rule for the plus button.
 */
export function stockCart(profile: SaleProfile, redraw: () => void, ways: CartWays & StockSource) {
  const cart = rowCart({
    ...ways,
    tradesPlaces: profile.picker.tradesPlaces,
    onChange(next, before) {
      if (next.cart !== before.cart) {
        profile.keys.cart.set(next.cart)
        followCart(profile, next.cart)
      }
      // A reload and the way back lead to this cart and its warehouse.
      const CK = next.warehouse?.id
      if (CK && next.cart.length > 0 && CK !== getUrlParam('CK')) keepArguments({ CK })
      redraw()
    },
  })
  const stock = browseStock(profile.picker, { ...ways, state: cart.state, show: cart.show })

  return {
    ...cart,
    ...stock,

    /** The warehouse of the cart that was sent back, or the default one. */
    async loadFirstWarehouse() {
      const warehouses = await getCKList()
      await stock.loadSearchGoods(warehouses.find(({ id }) => id === getUrlParam('CK')) ?? warehouses[0])
    },
  }
}
