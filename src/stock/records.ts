import type { GoodsRecord } from '../goods/records'

export interface WarehouseRecord {
  id: string
  warehouseName: string
  isDefault?: boolean | null
}

/** One goods package in one warehouse, as the sale pickers load it. */
export interface StockLine extends GoodsRecord {
  wareHouseId: string
  /** Stock in that warehouse, in units of this level. */
  goodsQuantity: number
  /** The top class again; the sale pickers and the prescription note read it under this name. */
  goodsCodeType?: number | null
  /** The batch that the server takes the goods from. */
  childId?: string | null
  isGift?: boolean | null
  /** The crops that a zero-markup goods is bound to. */
  cropList?: { cropName: string }[] | null
}

type Listed =
  | 'id'
  | 'baseGoodsId'
  | 'packageLevel'
  | 'packageUnit'
  | 'specifications'
  | 'baseGoodsCount'
  | 'goodsName'
  | 'goodsType'
  | 'goodsCategoryCode'
  | 'goodsCategoryName'
  | 'goodsClassLabel'
  | 'registerNumber'
  | 'costPrice'
  | 'minImgUrl'
  | 'maxImgUrl'
  | 'isLimit'
  | 'isEnable'
  | 'isZeroPriceGoods'

/** One goods package with its stock, as the stock list shows it. */
export interface StockListRow extends Pick<GoodsRecord, Listed> {
  /** Id of this package level; the row's own `id` only tells the rows of an answer apart. */
  goodsId: string
  storeId: string
  /** The only warehouse that the list covered when the line was handed on. */
  wareHouseId?: string
  /** Stock in the warehouses that the list covers, in units of this level. */
  goodsQuantity: number
  /** Value of that stock. */
  goodsPrice: number
  /** The shop is warned below this stock; a text once it was edited. */
  minNumber: number | string
  /** How often the goods was counted. */
  goodsInventoryQuantity: number
  goodsTypeName?: string | null
  /** False when the store has only one warehouse. */
  multipleWarehouse: boolean
  /** True when the goods has more than one package level. */
  multipleUnit: boolean
  /** 1: the smallest level, which can only be packed; 2: the largest, which can only be unpacked. */
  topLow?: number | null
}

/** Stock of one goods package in one warehouse. */
export interface WarehouseStockRow {
  wareHouseId: string
  wareHouseName: string
  goodsQuantity: number
}

/** A package level that a goods can be packed or unpacked into, with its stock in the chosen warehouse. */
export interface ConvertGoodsRow {
  goodsId: string
  goodsName: string
  specifications: string
  goodsQuantity: number
  packageUnit: string
  baseGoodsCount: number
}

/**
 * Takes stock out of one place and books it into another: the same goods in another warehouse, or
 * another package level of it in the same one.
 */
export interface ConvertScaleRequest {
  sourceGoodsId: string
  destiGoodsId: string
  sourceWareHouseId: string
  destiWareHouseId: string
  /** Units of the source. */
  dealCount: number | string
}

/** A supplier as a purchase is offered him, with his balance; `suppliers` keeps the whole record. */
export interface SupplierChoice {
  id: string
  supplierName: string
  contactName?: string | null
  phone?: string | null
  storeSupplierAddress?: string | null
  /** What the store's account with him holds. */
  accountAmount: number
}

export interface StockTakingRecord {
  id: string
  /** Number of the stock-taking document. */
  number: string
  goodsName: string
  goodsTypeName: string
  specifications: string
  /** What the books said when the goods was counted. */
  stockQuantity: number
  inventoryQuantity: number
  /** "盘盈": more than booked, "盘亏": less, or "正常". */
  inventoryResult: string
  /** "是" when the book stock was set to the count, else "否". */
  isAdjustName: string
  createName: string
  createTimeStr: string
}

/** One batch of a goods whose shelf life ends soon, or has ended. */
export interface NearExpiryBatch {
  /** The date, perhaps with a time behind it. */
  expirationEndDate?: string | null
  goodsQuantity?: number | null
  wareHouseName?: string | null
}

export interface NearExpiryRow
  extends Pick<GoodsRecord, 'goodsName' | 'specifications' | 'packageUnit'>,
    Pick<GoodsRecord, 'minImgUrl' | 'isLimit' | 'isEnable' | 'isZeroPriceGoods'> {
  goodsId: string
  tempDayGoodsList?: NearExpiryBatch[] | null
}

/** A document line in which a goods was bought, sold or given back; which amounts it has depends on the kind. */
export interface GoodsTradeRecord {
  /** The id of its document. */
  sourceId?: string | null
  storeMemberTypeName?: string | null
  orderNo: string
  goodsAttribute?: string | null
  specPackage: string
  quantity: number
  strCreateTime: string
  storeSupplierName?: string | null
  storeMemberName?: string | null
  [amount: string]: string | number | null | undefined
}
