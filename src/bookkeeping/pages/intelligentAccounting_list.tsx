/*
 * Lists the photo requests of the current store, filtered by days and by kind of document. The
 * query starts with the last month and no kind; the filter bar changes it and the paged list shows
 * what the server answers. Opening a card hands the whole request on through a session key, not
 * through the address.
 */
import { Tag } from 'antd-mobile'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { RowButton, TitleButton } from '../../ui/buttons'
import { asOptions } from '../../ui/choices/options'
import { asDays, uncomparedDaysFilter } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter, type Filter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { bookkeepingKeys } from '../keys'
import { PURCHASES, photosOf, SALES, standingOf } from '../photos/request'
import type { PhotoBookkeepingRequest } from '../records'
import { Thumbnails } from '../Thumbnails'

/**
 * A function, not a constant, so that the days are counted from the moment of the call: a reset
 * after midnight does not bring back yesterday's range. The empty `contentVal` stands for no
 * chosen kind.
 */
const lastMonth = () => ({ ...asDays(monthsBack(now(), 1)), contentVal: '' })
type Query = ReturnType<typeof lastMonth>

const filters: Filter<Query>[] = [
  uncomparedDaysFilter,
  buttonsFilter({ label: '单据类型', field: 'contentVal', options: asOptions([SALES, PURCHASES]) }),
]

function openRequest(request: PhotoBookkeepingRequest) {
  // Stored before the page opens, because that page reads the request while it is drawn and would
  // show the empty form without it.
  bookkeepingKeys.intelligentAccountingDetail.set(request)
  open('intelligentAccounting', { type: 'detail' })
}

/** The photos that were handed in to be booked. */
export default function PhotoRequests() {
  const list = useServerList<PhotoBookkeepingRequest, Query>('/Api/StoreChargingStrategy/ERPGetIAList', lastMonth(), {
    // The store is added to the body and kept out of the query, so neither the filters nor a reset
    // touch it.
    body: query => ({ ...query, storeId: kept.storeId.get() }),
  })
  return (
    <Page
      title="上传记录"
      actions={<TitleButton onClick={() => open('intelligentAccounting')}>智能记账</TitleButton>}
      head={<FilterBar list={list} filters={filters} reset={lastMonth()} resetAsks="andCloses" />}
    >
      <PagedList list={list} idOf={request => request.id}>
        {request => <RequestCard request={request} />}
      </PagedList>
    </Page>
  )
}

/**
 * The `processing` suffix is added only to the addresses of the small pictures, which are asked
 * for 80 wide; enlarging one uses the addresses as `photosOf` gives them.
 */
const RequestCard = ({ request }: { request: PhotoBookkeepingRequest }) => (
  <div className="card lines opens" onClick={() => openRequest(request)}>
    <div className="ends">
      <span>
        <Tag fill="outline" color={request.workContent === SALES ? 'primary' : 'default'}>
          {request.workContent}
        </Tag>{' '}
        <b>{request.customerName}</b>
      </span>
      <span>{standingOf(request).text}</span>
    </div>
    <Thumbnails photos={photosOf(request)} processing="?x-oss-process=image/resize,m_fill,w_80,quality,q_10" />
    <p className="soft number">上传时间：{request.createTime || '--'}</p>
    <div className="ends">
      <span className="soft number">单号：{request.workOrder}</span>
      <RowButton text="查看详情" onClick={() => openRequest(request)} />
    </div>
  </div>
)
