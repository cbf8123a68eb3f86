/*
 * Lets the user pick a supplier for a bookkeeping record. The list is searched by name and
 * filtered by address, and the title bar leads to the application for a direct connection instead.
 * A choice puts the whole supplier record under a bookkeeping key and steps back.
 */
import { back, open } from '../../core/navigation/address'
import { ToMoney } from '../../core/values/money'
import type { SupplierRecord } from '../../suppliers/records'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { bookkeepingKeys } from '../keys'

/**
 * Does three jobs: first query, target of the reset, and source of the Query type. A field added
 * here is therefore sent from the start, cleared by a reset and known to the filters below.
 */
const everybody = { supplierName: '', addressString: '' }
type Query = typeof everybody

const filters = [
  textFilter<Query>({
    label: '供应商地址：',
    field: 'addressString',
    noun: '地址',
    placeholder: '请输入要查询的供应商地址',
  }),
]

/** The supplier of a bookkeeping record. */
export default function ChooseSupplier() {
  const list = useServerList<SupplierRecord, Query>('/api/Supplier/Get', everybody, listMessages)
  // The count reads -- only while totalCount is null or undefined; a search that finds nobody
  // shows 0.
  return (
    <Page
      title="选择供应商"
      actions={<TitleButton onClick={() => open('applyDirectConnect')}>直联申请</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入要查询的供应商名称" {...searchedBy(list, 'supplierName')} />
          <FilterBar list={list} filters={filters} reset={everybody}>
            <span className="soft">供应商数量：{list.totalCount ?? '--'}个</span>
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} idOf={supplier => supplier.id}>
        {supplier => <Supplier supplier={supplier} />}
      </PagedList>
    </Page>
  )
}

function Supplier({ supplier }: { supplier: SupplierRecord }) {
  function choose() {
    // Stored before the step back, so the page underneath finds the record when it comes up.
    bookkeepingKeys.toChooseSupplierRecord.set(supplier)
    back()
  }
  return (
    <div className="card ends opens" onClick={choose}>
      <div>
        <b>{supplier.supplierName}</b>
        <div className="soft">
          共计供货：<span className="price">{ToMoney(supplier.totalConsumptionAmount)}</span> 元
        </div>
        <div className="facts-line soft number">
          <span>{supplier.phone}</span>
          <span>{supplier.updateTimeString}</span>
        </div>
      </div>
      <RowButton text="选择" onClick={choose} />
    </div>
  )
}
