import { back } from '../../core/address'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { usePagedList } from '../../ui/usePagedList'
import { endOfShelfLife } from '../expiry'
import { stockKeys } from '../keys'
import { LastDay } from '../LastDay'
import type { NearExpiryBatch } from '../records'
import './tempGoodsDetailList.css'

/** The batches of one goods whose shelf life ends soon, or has ended. */
export default function NearExpiryBatches() {
  const goods = stockKeys.tempGoodsDetailList.get()
  const batches = goods?.tempDayGoodsList ?? []
  const list = usePagedList<NearExpiryBatch>({
    fetchPage: async (pageIndex, pageSize) => ({
      rows: batches.slice((pageIndex - 1) * pageSize, pageIndex * pageSize),
      totalCount: batches.length,
    }),
  })

  function leave() {
    stockKeys.tempGoodsDetailList.remove()
    back()
  }

  return (
    <Page title={goods?.goodsName ?? '临期批次'} onBack={leave} swipesBack>
      <PagedList list={list} idOf={(_, index) => String(index)}>
        {batch => (
          <div className="card near-batch">
            <div>
              有效期至 <LastDay end={endOfShelfLife(batch.expirationEndDate)} />
              <div className="soft">{batch.wareHouseName}</div>
            </div>
            <b className="number">
              {batch.goodsQuantity} {goods?.packageUnit}
            </b>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
