import type { Count } from '../cart/records'
import type { PackageChoice } from '../goods/packageRows'
import type { GoodsRecord } from '../goods/records'

type Shared =
  | 'id'
  | 'baseGoodsId'
  | 'packageLevel'
  | 'packageUnit'
  | 'specifications'
  | 'specPackage'
  | 'specMetering'
  | 'firstLetter'
  | 'goodsCode'
  | 'goodsQrCode'
  | 'goodsGuidCode'
  | 'goodsType'
  | 'goodsClassLabel'
  | 'costPrice'
  | 'minImgUrl'
  | 'isLimit'
  | 'isEnable'
  | 'isZeroPriceGoods'

/** One package level of a goods in the catalogue that purchases are picked from, which has some names of its own. */
export interface CatalogueLevel extends Pick<GoodsRecord, Shared> {
  goodName: string
  /** Top class. */
  goodsCodeType?: number | null
  /** Label of the detail type. */
  productSType?: string | null
  /** Registration number. */
  registerID?: string | null
  /** Stock in all warehouses. */
  goodsQuantity: number
  unit?: string | null
  /** Prices of level 2 are told in this one. */
  maxUnit?: string | null
}

export interface PurchaseRow
  extends CatalogueLevel,
    PackageChoice<{ id: string; packageLevel: number; specifications: string }> {}

/** A line of the purchase cart: one for each goods id, and behind it its gifts, which are lines too. */
export interface PurchaseLine extends CatalogueLevel {
  number: Count
  isGift?: boolean | null
  giftGoodsParentId?: string | null
}

/** A line on the order screen. Its production date, "YYYY-MM-DD HH:mm", is not kept with the cart. */
export interface DatedLine extends PurchaseLine {
  expirationStartDate?: string
}
