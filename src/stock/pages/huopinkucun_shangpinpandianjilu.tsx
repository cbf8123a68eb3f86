import { getUrlParam, open } from '../../core/address'
import { kept } from '../../core/keys'
import { $http } from '../../core/server'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { useDateQuery } from '../../ui/useDateQuery'
import { usePagedList } from '../../ui/usePagedList'
import { stockKeys } from '../keys'
import type { StockTakingRecord } from '../records'
import './huopinkucun_shangpinpandianjilu.css'

/** The stock-takings of one goods, or of all goods when the page is opened without one. */
export default function StockTakings() {
  const goodsId = getUrlParam('id')
  const { asked, bar } = useDateQuery(() => list.reload())
  const list = usePagedList<StockTakingRecord>({
    pageSize: 6,
    async fetchPage(pageIndex, pageSize) {
      const { data, totalCount = 0 } = await $http<StockTakingRecord[] | null>({
        url: goodsId ? '/Api/GoodsInventory/OneList' : '/Api/GoodsInventory/WholeStockList',
        data: {
          goodsId,
          storeId: kept.cookieUserInfo.get()?.storeId,
          startTime: asked.current.from,
          endTime: asked.current.to,
          pageIndex,
          pageSize,
        },
        loading: true,
      })
      return { rows: data ?? [], totalCount }
    },
  })

  function openRecord(record: StockTakingRecord) {
    stockKeys.pandianjiluOneData.set(record)
    open('huopinkucun_shangpinpandianjilu_xq')
  }

  return (
    <Page title={goodsId ? '商品盘点记录' : '批量商品盘点记录'} head={bar} swipesBack>
      <PagedList list={list} idOf={record => record.id}>
        {record => (
          <div className="card stock-taking" onClick={() => openRecord(record)}>
            {!goodsId && <b className="stock-taking-name">{record.goodsName}</b>}
            <div>
              盘点结果：<b className={resultColour[record.inventoryResult]}>{record.inventoryResult}</b>
              <div className="soft number">盘点数量：{record.inventoryQuantity}</div>
            </div>
            <div className="stock-taking-right">
              是否调整差值：<b className={record.isAdjustName === '是' ? 'red' : 'green'}>{record.isAdjustName}</b>
              <div className="soft number">{record.createTimeStr}</div>
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}

const resultColour: Record<string, string> = { 盘盈: 'green', 盘亏: 'red' }
