import type { GoodsRecord } from '../goods/records'

export interface WarehouseRecord {
  id: string
  warehouseName: string
  isDefault?: boolean
}

/** One goods package in one warehouse, as the sale pickers load it. */
export interface StockLine extends GoodsRecord {
  wareHouseId: string
  /** Stock in that warehouse, in units of this level. */
  goodsQuantity: number
  /** The top class again; the sale pickers and the prescription note read it under this name. */
  goodsCodeType?: number
  /** The batch that the server takes the goods from. */
  childId?: string
  isGift?: boolean
}

/** One goods package with its stock, as the stock list shows it. */
export interface StockListRow extends GoodsRecord {
  /** Id of this package level; the row's own `id` only tells the rows of an answer apart. */
  goodsId: string
  storeId: string
  /** Stock in the warehouses that the list covers, in units of this level. */
  goodsQuantity: number
  /** Value of that stock. */
  goodsPrice: number
  /** The shop is warned below this stock; a text once it was edited. */
  minNumber: number | string
  /** How often the goods was counted. */
  goodsInventoryQuantity: number
  goodsTypeName?: string
  /** False when the store has only one warehouse. */
  multipleWarehouse: boolean
  /** True when the goods has more than one package level. */
  multipleUnit: boolean
  /** 1: the smallest level, which can only be packed; 2: the largest, which can only be unpacked. */
  topLow?: number
}

/** Stock of one goods package in one warehouse. */
export interface WarehouseStockRow {
  wareHouseId: string
  wareHouseName: string
  goodsQuantity: number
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
