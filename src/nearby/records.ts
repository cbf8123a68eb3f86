/** What a buyer is told of the micro-shops around him, and what a seller is told of his own. */
import type { RegionPath } from '../core/regions/regionFields'

type Text = string | null

/** Where the buyer looks for shops, by names alone. */
export interface PeripheralLocation {
  adminArea?: Text
  locality?: Text
  subLocality?: Text
}

/** How a goods may be paid and got. Its seller allows at least one of each pair. */
export interface OfferedWays {
  isOnLinePay?: boolean | null
  isSigningPay?: boolean | null
  isStorePickup?: boolean | null
  isStoreDelivery?: boolean | null
}

/** A goods in a seller's list. */
export interface PeripheralGoods extends OfferedWays {
  id: string
  goodsName: string
  goodsType?: number | string | null
  specPackage?: Text
  showSalePrice?: number | null
  goodsImages?: Text
  /** Of a hot goods, which stands outside its shop. */
  storeId?: Text
  storeName?: Text
}

export interface PeripheralStoreEntry {
  storeId: string
  storeName?: Text
  regionName?: Text
  address?: Text
  topThreeGoods?: PeripheralGoods[] | null
}

export interface PeripheralStoreInfo extends Omit<PeripheralStoreEntry, 'storeId' | 'topThreeGoods'> {
  /** The online shop's id, which is not the store's. */
  id?: Text
  storePhone?: Text
  storeImages?: string[] | null
}

export interface PeripheralGoodsType {
  value: number | string
  label: string
}

/** One way in which a goods is sold: a bottle, a box. */
export interface PeripheralSku {
  id: string
  skuVersionString?: Text
  skuName?: Text
  salePrice?: number | null
  stockQuantity?: number | null
}

export interface PeripheralGoodsDetail extends PeripheralGoods {
  goodsVersionString?: Text
  skuList?: PeripheralSku[] | null
  /** The content of the smallest package, its unit, and the package. */
  specifications?: number | Text
  unit?: Text
  packageUnit?: Text
  /** Shelf life in days. */
  validityDate?: number | null
  classificationTag?: Text
  registration?: Text
  licensedEnterprise?: Text
  makeEnterprise?: Text
  licensedCode?: Text
  productCode?: Text
  goodsExtendInfo?: Text
  goodsBaseInfo?: Text
}

/** 1 is paid online and 2 on delivery; 1 is picked up and 2 delivered. A choice is sent as its text. */
export interface ChosenWays {
  goodsPayType: number | string
  goodsDeliveryType: number | string
}

/** The server keeps a cart for each seller and user, with one line for each SKU. */
export interface PeripheralCartLine extends ChosenWays {
  id: string
  storeId: string
  userId: string
  goodsId: string
  goodsVersionString?: Text
  skuId: string
  skuVersionString?: Text
  skuName?: Text
  salePrice?: number | null
  quantity: number
  goodsType?: number | string | null
  goodsName?: Text
  packageUnit?: Text
}

export interface SettlementGroup extends ChosenWays {
  goodsSKUList?: PeripheralCartLine[] | null
}

/** The cart in groups, each of which becomes an order. Whatever else it holds goes back to the server. */
export interface PeripheralSettlement {
  orderList?: SettlementGroup[] | null
}

export interface DeliveryAddressRecord {
  id: string
  userId: string
  contacts?: Text
  phone?: Text
  /** All of it in one text, and the part below the county alone. */
  address?: Text
  addressName?: Text
  postalCode?: Text
  regionId?: RegionPath | null
  /** The three names, joined by "/". */
  regionName?: Text
  isDefault?: boolean | null
}

export interface PeripheralOrderLine {
  id: string
  /** The seller's. */
  goodsId: string
  goodsName: string
  skuName?: Text
  packageUnit?: Text
  quantity?: number | null
  /** Of one unit. */
  amount?: number | null
}

/** An order that the store has placed in another's shop; `orders/states.ts` reads its codes. */
export interface PeripheralOrderRecord extends Pick<DeliveryAddressRecord, 'contacts' | 'phone' | 'address'> {
  id: string
  orderNo?: Text
  /** The seller. */
  storeId: string
  storeName?: Text
  orderTime?: Text
  orderTotalAmount?: number | null
  payType?: number | null
  deliveryType?: number | null
  payStatus?: number | null
  orderStatus?: number | null
  signForStatus?: number | null
  remarks?: Text
  orderDetials?: PeripheralOrderLine[] | null
}

/** One of the store's own goods, as which a bought line may be received. */
export interface LocalGoodsCandidate {
  baseGoodsId: string
  goodsName: string
  specPackage?: Text
  packageUnit?: Text
  /** All its levels, its own among them. */
  otherPackages?: { id: string; packageUnit: string }[] | null
  qrCode?: Text
}

/** What the server proposes for the order line with this id. */
export interface LineProposal {
  id: string
  list?: LocalGoodsCandidate[] | null
}

/** A goods of the store's own micro-shop. */
export interface MicroShopGoods extends OfferedWays {
  id: string
  baseGoodsId: string
  goodsName: string
  specifications?: Text
  minImgUrl?: Text
  /** The shop's price. */
  memberPrice?: number | null
  /** What the shop offers, and what the store has. */
  stockQuantity?: number | null
  erpStockQuantity?: number | null
  goodsSort?: number | null
  /** 1 on the shelf, 2 taken off; 0 or none for one that never was on it. */
  isShelves?: number | null
  syncTime?: Text
  /** Its display information has come. */
  isUpGoodsInfo?: boolean | null
  goodsExtendInfo?: Text
  /** That information, as rich text. */
  goodsBaseInfo?: Text
}
