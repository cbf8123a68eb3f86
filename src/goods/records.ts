/**
 * One goods at one package level. The levels of a goods share `baseGoodsId`, which is the id of the
 * smallest; documents, stock and carts name a level by its own id.
 */
export interface GoodsRecord {
  id: string
  baseGoodsId: string
  /** 1 is the smallest package, 5 the largest possible. */
  packageLevel: number
  packageUnit: string
  /** Units of the level below that one unit of this level holds; 1 on level 1. */
  specBigQuantity: number
  /** Level-1 units that one unit of this level holds. */
  baseGoodsCount: number
  convertScale?: number | null

  goodsName: string
  /** Initials of the name. */
  firstLetter?: string | null
  /** Barcode. */
  goodsCode?: string | null
  /** Bound traceability address, and its identifier in the goods base. */
  goodsQrCode?: string | null
  goodsGuidCode?: string | null

  /** Content of one smallest package. */
  specMetering?: number | null
  specUnit?: string | null
  /** The level's content for display, composed by the server: "20.00克/瓶". */
  specPackage?: string | null
  specifications?: string | null

  costPrice?: number | null
  /** Average cost that the server keeps from the store's trade. */
  costPriceDynamic?: number | null
  retailPrice?: number | null
  memberPrice?: number | null
  /** Discounts count in tenths of the retail price: 10 is the full price. */
  memberDiscount?: number | null
  tradePrice?: number | null
  tradeDiscount?: number | null
  /** Packaging deposit of one unit of this level. */
  deposit?: number | null

  /** 1 while on the shelf. */
  state?: number | null
  /** Earns points. */
  isScore?: boolean | null
  /** Restricted pesticide. */
  isLimit?: boolean | null
  /** Banned pesticide. */
  isEnable?: boolean | null
  /** Sold by designated stores only. */
  isDesignated?: boolean | null
  isZeroPriceGoods?: boolean | null
  isBiologyPesticideType?: boolean | null
  biologyPesticideType?: string | null
  isGoodsProfit?: boolean | null

  registerNumber?: string | null
  registerName?: string | null
  manufacturerId?: string | null
  manufacturerName?: string | null
  permitId?: string | null
  productionLicense?: string | null
  totalContent?: string | null
  toxicity?: string | null
  dosage?: string | null

  /** Top class: 1 pesticide, 2 veterinary drug, 3 seed, 4 fertiliser, 5 feed, 9 other, 996 suit. */
  goodsType?: number | null
  /** Detail type, by code and label. */
  goodsCategoryCode?: string | null
  goodsCategoryName?: string | null
  /** The goods' tag. */
  goodsClassLabel?: string | null
  plantID?: string | null
  plantName?: string | null

  maxImgUrl?: string | null
  maxImgUrlStr?: string | null
  minImgUrl?: string | null
  /** Shelf life in days; 0 is not set. */
  expirationDays?: number | null
  /** Records of the higher levels, rising. */
  children?: GoodsRecord[] | null
}

/** A goods with all its levels, the smallest among them: what they cost, and which are on the shelf. */
export interface GoodsStateInfo extends Pick<GoodsRecord, Description> {
  diffFields: Pick<GoodsRecord, Level>[]
  manufacturerNameStr?: string | null
  registerNameString?: string | null
}

/** What all levels of a goods have in common; an id is not among it. */
type Description =
  | 'goodsName'
  | 'goodsCode'
  | 'goodsQrCode'
  | 'specMetering'
  | 'specUnit'
  | 'expirationDays'
  | 'isScore'
  | 'goodsType'
  | 'goodsCategoryCode'
  | 'goodsCategoryName'
  | 'goodsClassLabel'
  | 'plantID'
  | 'plantName'
  | 'registerNumber'
  | 'registerName'
  | 'manufacturerId'
  | 'manufacturerName'
  | 'permitId'
  | 'productionLicense'
  | 'isBiologyPesticideType'
  | 'biologyPesticideType'
  | 'maxImgUrl'
  | 'maxImgUrlStr'

type Level =
  | 'id'
  | 'packageLevel'
  | 'packageUnit'
  | 'specBigQuantity'
  | 'baseGoodsCount'
  | 'convertScale'
  | 'specPackage'
  | 'costPrice'
  | 'retailPrice'
  | 'memberPrice'
  | 'tradePrice'
  | 'state'
  | 'isGoodsProfit'

type Prices =
  'costPrice' | 'retailPrice' | 'memberPrice' | 'memberDiscount' | 'tradePrice' | 'tradeDiscount' | 'deposit'

/** The prices of one package level, as the price service keeps them. */
export interface GoodsPriceRecord extends Pick<GoodsRecord, 'packageLevel' | Prices> {
  /** Id of the price record itself. */
  id: string
  /** Id of the level. */
  goodsId: string
}

/** The prices of the smallest level, and a record for each level. */
export interface GoodsPriceInfo extends GoodsPriceRecord {
  price: GoodsPriceRecord[]
}

/** What the catalogue is asked for. */
export interface GoodsListQuery {
  /** Name or barcode. */
  goodsName: string
  /** Top class; empty for all. */
  goodsType: string
  /** Code of the detail type. */
  goodsCategoryCode?: string | null
  goodsClassLabel?: string | null
  /** A branch; null for the own store. */
  storeId: string | null
  /** "true" for goods on the shelf, "false" for those off it, empty for both. */
  isShelves: string
  /** Only the goods of the zero-markup programme. */
  isZeroPriceGoods?: true
  pageIndex: number
  pageSize: number
}

/** A goods' label, as the Bluetooth printer wants it. */
export interface GoodsLabelRecord {
  goodsName: string
  spec: string
  goodsCode: string
}

/** A goods of the national goods base. */
export interface GoodsBaseRecord {
  /** Top class. */
  goodsCodeType: number
  /** Brand name; `registerName` and `name` are the registered one. */
  goodName?: string | null
  registerName?: string | null
  name?: string | null
  barCode?: string | null
  /** Label of the detail type. */
  productSType?: string | null
  registerID?: string | null
  specMetering?: number | string | null
  /** "ml", "L", "g", "kg" or another text. */
  specUnit?: string | null
  specPackage?: string | null
  specPackageStr?: string | null
  /** Unit of the smallest package. */
  unit?: string | null
  manufacturerID?: string | null
  manufacturerName?: string | null
  permitId?: string | null
  productionLicense?: string | null
  toxicity?: string | null
  dosage?: string | null
  maxImgUrl?: string | null
  /** A traceability address of the goods. */
  qrCode?: string | null
  guidCode?: string | null
  /** The contract processor. */
  termProcessingManufacturerId?: string | null
  termProcessingManufacturerName?: string | null
  /** The crop of a seed. */
  plantID?: string | null
  plantName?: string | null
}

/** What is looked for in the goods base, and in which class. */
export interface GoodsBaseSearch {
  goodsName?: string
  goodsType?: number | string
  /** The class once more, for the host. */
  goodsCodeType?: string
}

/** What the store wants every new goods to begin with. */
export interface PurchaseConfig {
  specMetering?: number | null
  specUnit?: string | null
  packageUnit?: string | null
  costPrice?: number | null
  retailPrice?: number | null
  memberPrice?: number | null
  tradePrice?: number | null
  /** The defaults are in force. */
  state?: boolean | null
  /** Simple bookkeeping: the content and its unit are among them. */
  isLazybones?: boolean | null
}

/** The packaging deposits of the store's region. */
export interface RegionDepositConfig {
  /** Yuan for one smallest package. */
  deposit: number
  /** Present while the region runs a programme, which then fixes the deposit. */
  projectType?: unknown
}
