import type { GoodsRecord } from '../goods/records'

export interface WarehouseRecord {
  id: string
  warehouseName: string
  isDefault?: boolean
}

/** One goods package in one warehouse, as the sale pickers load it. */
export interface StockLine extends GoodsRecord {
  wareHouseId: string
}

/** One goods package with its stock, as the stock list shows it. */
export interface StockListRow extends GoodsRecord {
  goodsId: string
}
