/*
 * Lists stock-taking records for a span of days, six to a page, and opens one of them. The `id` in
 * the address chooses both the server list and the title. A tapped record is handed to its detail
 * screen through `stockKeys.pandianjiluOneData`.
 */
import { kept } from '../../core/keys'
import { getUrlParam, open } from '../../core/navigation/address'
import { DateQuery, type Days, recentDays } from '../../ui/lists/DateQuery'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { stockKeys } from '../keys'
import type { StockTakingRecord } from '../records'

/** The stock-takings of one goods, or of all goods when the page is opened without one. */
export default function StockTakings() {
  const goodsId = getUrlParam('id')
  const url = goodsId ? '/Api/GoodsInventory/OneList' : '/Api/GoodsInventory/WholeStockList'
  const list = useServerList<StockTakingRecord, Days>(url, recentDays(), {
    pageSize: 6,
    // The store is read from the kept user info whenever a body is built; without that info it is
    // undefined.
    body: days => ({ goodsId, storeId: kept.cookieUserInfo.get()?.storeId, ...days }),
  })

  function openRecord(record: StockTakingRecord) {
    // Stored before opening, since the detail screen reads the record from this key and asks the
    // server for nothing.
    stockKeys.pandianjiluOneData.set(record)
    open('huopinkucun_shangpinpandianjilu_xq')
  }

  return (
    <Page title={goodsId ? '商品盘点记录' : '批量商品盘点记录'} head={<DateQuery list={list} />} swipesBack>
      <PagedList list={list} idOf={record => record.id}>
        {record => (
          <div className="card lines opens" onClick={() => openRecord(record)}>
            <div>
              <b>{record.goodsName}</b> <span className="soft">{record.specifications}</span>
            </div>
            <div className="ends">
              <span>
                盘点结果：<b className={resultColour[record.inventoryResult]}>{record.inventoryResult}</b>
              </span>
              <span>
                是否调整差值：<b className={record.isAdjustName === '是' ? 'alarm' : 'good'}>{record.isAdjustName}</b>
              </span>
              <span className="soft number">盘点数量：{record.inventoryQuantity}</span>
              <span className="soft number">{record.createTimeStr}</span>
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}

/**
 * Results other than these two find no entry and get no colour. It may stand below the component
 * because it is read only on rendering, after the module has loaded.
 */
const resultColour: Record<string, string> = { 盘盈: 'good', 盘亏: 'alarm' }
