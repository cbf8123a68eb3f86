/** What tells one kind of counter sale from another. Picker, cart and line dialog are the same for all. */
export interface SaleProfile {
  title: string
  /** The per-session key that hands the cart from page to page. */
  cartKey: 'xs_ls_gwc'
  /** The price that the picker adds up; the buyer's own price counts at the checkout. */
  listPrice: 'retailPrice'
  buyerPage: string
  checkoutPage: string
}

export const retail: SaleProfile = {
  title: '零售开单',
  cartKey: 'xs_ls_gwc',
  listPrice: 'retailPrice',
  buyerPage: 'xiaoshou_lingshou_xzhy',
  checkoutPage: 'xiaoshou_lingshou',
}
