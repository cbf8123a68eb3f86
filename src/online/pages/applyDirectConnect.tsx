/*
 * Lists stores by keyword and type, and applies for a direct link to the one that is tapped. The
 * search line and the type filter work on the query of one shared list, and the request body is
 * made from that query. Applying goes through `submit`, and the list is loaded again only when
 * `applyForLink` reports success.
 */
import { open } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { applyForLink } from '../directLinks/apply'
import type { DirectLinkStore } from '../directLinks/records'

/**
 * Both the query that the list starts with and the one that the filter bar resets to.
 */
const everyStore = { keyword: '', orgType: '' }
type Query = typeof everyStore

const ALL_TYPES = 99

const typeFilter = buttonsFilter<Query>({
  label: '选择店铺类型',
  field: 'orgType',
  options: [
    { label: '全部', value: '' },
    { label: '分店', value: '0' },
    { label: '总店', value: '1' },
  ],
})

/** The stores of the platform that may be asked for a direct link. */
export default function ApplyDirectConnect() {
  const { submit } = useSubmit()
  const list = useServerList<DirectLinkStore, Query>('/Api/Wholesale/GetStoreList', everyStore, {
    // The filter holds texts while the server is sent a number: '1' becomes 1, and an empty choice
    // becomes 99. The text '0' counts as true in `||`, so branches are sent as 0 and do not fall
    // through to 99; turning it into a number first would break that.
    body: ({ keyword, orgType }) => ({ enterpriseCreditCode: '', keyword, orgType: Number(orgType || ALL_TYPES) }),
  })
  // `void` drops the promise of the reload, so the submission does not wait for the list.
  const apply = (store: DirectLinkStore) =>
    submit(async () => (await applyForLink(store, store.storeName)) && void list.reload())

  return (
    <Page
      title="直联申请"
      actions={<TitleButton onClick={() => open('applyRecord')}>我的申请</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入门店名称或联系电话" {...searchedBy(list, 'keyword')} />
          <FilterBar list={list} filters={[typeFilter]} reset={everyStore} resetAsks="andCloses">
            <span className="soft">点击店铺申请直联</span>
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} idOf={store => store.id}>
        {store => (
          <HitCard onChoose={() => apply(store)}>
            <b>{store.storeName}</b> {store.legalPersonName}
            <div className="soft">统一社会信用代码：{store.enterpriseCreditCode}</div>
            <div className="soft">农药经营许可证：{store.productionBusinessLicense}</div>
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}
