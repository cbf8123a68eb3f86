import { list, perSession, perUser, record, text } from '../core/storage/keyForms'
import type { GoodsTradeRecord, NearExpiryRow, StockListRow, StockTakingRecord, WarehouseRecord } from './records'

export const stockKeys = {
  ...perUser({
    /** The store's own warehouses, the default one first; written by whoever loads them. */
    CKList: list<WarehouseRecord>('id'),
    /** The stock line being worked on; the packing screen writes its new stock back. */
    hpkcSelectData: record<StockListRow>('goodsId', 'goodsName'),
  }),
  ...perSession({
    /** Name of the goods that ran short on a sale picker; the stock screens look for it when they are opened from there. */
    dbcbGoodsName: text,
    /** The near-expiry goods, the stock-taking and the trade record whose details are shown. */
    tempGoodsDetailList: record<NearExpiryRow>('goodsName', 'tempDayGoodsList'),
    pandianjiluOneData: record<StockTakingRecord>('id'),
    jinhuoqingkuangOneData: record<GoodsTradeRecord>('orderNo'),
    jinhuoqingkuangREOneData: record<GoodsTradeRecord>('orderNo'),
    xiaoshouqingkuangOneData: record<GoodsTradeRecord>('orderNo'),
    xiaoshouqingkuangREOneData: record<GoodsTradeRecord>('orderNo'),
  }),
}
