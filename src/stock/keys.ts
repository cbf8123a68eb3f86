import { list, perSession, persistent, record, text } from '../core/keyForms'
import type { GoodsTradeRecord, NearExpiryRow, StockListRow, StockTakingRecord, WarehouseRecord } from './records'

export const stockKeys = {
  ...persistent({
    /** The store's own warehouses, the default one first; written by whoever loads them. */
    CKList: list<WarehouseRecord>(),
    /** The stock line being worked on; the packing screen writes its new stock back. */
    hpkcSelectData: record<StockListRow>(),
  }),
  ...perSession({
    /** Name of the goods that ran short on a sale picker; the stock screens look for it when they are opened from there. */
    dbcbGoodsName: text,
    /** The near-expiry goods, the stock-taking and the trade record whose details are shown. */
    tempGoodsDetailList: record<NearExpiryRow>(),
    pandianjiluOneData: record<StockTakingRecord>(),
    jinhuoqingkuangOneData: record<GoodsTradeRecord>(),
    jinhuoqingkuangREOneData: record<GoodsTradeRecord>(),
    xiaoshouqingkuangOneData: record<GoodsTradeRecord>(),
    xiaoshouqingkuangREOneData: record<GoodsTradeRecord>(),
  }),
}
