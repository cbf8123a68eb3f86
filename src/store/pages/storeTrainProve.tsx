/*
 * Lists the training certificates of the signed-in store, page by page. The search line and the
 * filter bar both work on the one `list`, whose query is sent to the server together with the
 * store's id. A row opens the detail page with its certificate's id, and its button opens the
 * editing page with the same id; the button in the title opens that page without one, which makes
 * it add.
 */
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { certificateLabels, issueDay, type TrainProveRecord } from '../certificates/certificate'

/**
 * Serves as the first query, as what the filter bar resets to, and as the source of the `Query`
 * type, so a new filter field has to be added here first.
 */
const everything = { proveType: '', userName: '' }
type Query = typeof everything

/**
 * `as const` keeps the two names as literals; as plain strings they would fit neither the keys of
 * `Query` nor those of the labels.
 */
const filters = (['proveType', 'userName'] as const).map(field =>
  textFilter<Query>({ label: certificateLabels[field], field, noun: certificateLabels[field] }),
)

export default function Certificates() {
  const list = useServerList<TrainProveRecord, Query>('/Api/StoreTrainProve/GetStoreTrainProveList', everything, {
    // The store's id is read whenever a body is built and is no part of the query, so resetting
    // the filters cannot drop it.
    body: query => ({ ...query, storeId: kept.cookieUserInfo.get()?.storeId }),
    onEmptyLaterPage: 'keep',
    ...listMessages,
  })
  // The count is compared with `undefined` so that an empty result still shows 共 0 份.
  return (
    <Page
      title="培训证明"
      actions={<TitleButton onClick={() => open('storeTrainProve_addOrEdit')}>新增</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入学员姓名" {...searchedBy(list, 'userName')} />
          <FilterBar list={list} filters={filters} reset={everything}>
            {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 份</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list}>{certificate => <CertificateRow certificate={certificate} />}</PagedList>
    </Page>
  )
}

function CertificateRow({ certificate }: { certificate: TrainProveRecord }) {
  const { id, userName, proveType, issuingAuthority } = certificate
  return (
    <div className="card field-with-button" onClick={() => open('storeTrainProve_detail', { id })}>
      <div>
        <div className="clip">
          <b>{userName}</b> {proveType}
        </div>
        <div className="soft clip">发证机关：{issuingAuthority}</div>
        <div className="soft">发证日期：{issueDay(certificate)}</div>
      </div>
      <RowButton text="编辑" onClick={() => open('storeTrainProve_addOrEdit', { id })} />
    </div>
  )
}
