/** The cart of an online order between its pages. It shares the keys of the retail cart, and so says whose they are. */
import type { MemberRecord } from '../../members/records'
import { saleKeys } from '../../sale/keys'
import { borrowCart, followCart } from '../../sale/leaving'
import { retail } from '../../sale/profile'
import type { CartLine, PickerRow } from '../../sale/records'
import type { BoundMember, BoundSupplier, SupplierGoodsRecord } from '../records'

/** A store requests goods of its supplier, or distributes its own to a member. */
export type Trade = 'request' | 'distribution'

export type Partner = BoundSupplier | BoundMember

/** What a partner may be charged. */
export const partnerPrices = { costPrice: '进货价', memberPrice: '会员价', retailPrice: '零售价' }
export type PartnerPrice = keyof typeof partnerPrices

export const pickerPages: Record<Trade, string> = { request: 'onlinePurchase', distribution: 'onlineSale' }
export const CONFIRM_PAGE = 'online_buildOrder'

/** What the rows of the two pickers have beyond those of a counter sale. */
export interface OnlineRow
  extends PickerRow,
    Partial<
      Pick<
        SupplierGoodsRecord,
        'isAbleSaleOrPurchase' | 'targetStoreGoodsId' | 'mineGoodsQuantity' | 'specPackageStr' | 'isMainChainStore'
      >
    > {
  /** Of a distribution: it goes to a branch, at cost. */
  isBranch?: boolean
  /** Of a request: the goods in the own catalogue, under which it is ordered. */
  goodsId?: string | null
}

/** The field that only the lines of this trade have. */
const marks: Record<Trade, keyof OnlineRow> = { request: 'targetStoreGoodsId', distribution: 'isBranch' }

/** Drops whatever order or retail sale has held the keys. */
export const beginOrder = (trade: Trade) => borrowCart(retail, pickerPages[trade])

/** The lines that this trade has left, and whom they were picked for. Another's cart is not taken over. */
export function resumeOrder<Kind extends Partner>(trade: Trade): { lines: CartLine[]; partner?: Kind } {
  if ((saleKeys.retailCartFor.get() ?? pickerPages[trade]) !== pickerPages[trade]) beginOrder(trade)
  return {
    lines: (retail.keys.cart.get() ?? []).filter(line => marks[trade] in line),
    partner: retail.keys.buyer.get() as Kind | undefined,
  }
}

export function keepCart(trade: Trade, lines: CartLine[], partner?: Partner) {
  saleKeys.retailCartFor.set(pickerPages[trade])
  retail.keys.cart.set(lines)
  if (partner) retail.keys.buyer.set(partner as MemberRecord)
  followCart(retail, lines)
}
