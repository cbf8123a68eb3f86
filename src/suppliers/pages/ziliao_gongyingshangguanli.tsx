/*
 * Lists the suppliers and leads to the ways of adding one. The search line, the address filter and
 * the query dialog all work on the same `list`, whose query has two fields, name and address. The
 * full form is opened through `openNewSupplier`, which clears earlier picks first; the quick
 * dialog stays on this page and reloads it after a truthy result.
 */
import { useRef } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { open, reload } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import { openNewSupplier } from '../formKeys'
import { openAddSupplierDialog } from '../quickAdd'
import type { SupplierRecord } from '../records'
import { SupplierRow, supplierTable } from '../SupplierRow'

/**
 * Serves as the first query, the first content of the dialog and the reset of the filters, so this
 * object must not be changed in place.
 */
const everybody = { supplierName: '', addressString: '' }
type Query = typeof everybody

const filters = [textFilter<Query>({ label: '供应商地址', field: 'addressString', noun: '地址' })]

export default function Suppliers() {
  const list = useServerList<SupplierRecord, Query>('/api/Supplier/Get', everybody, listMessages)
  /** The query dialog opens as it was left, by either button. */
  const entered = useRef(everybody)

  async function openSupplierSearch() {
    const query = await openForm({
      title: '供应商查询',
      ok: '查询',
      fields: entered.current,
      children(fields, change) {
        // Noted at each rendering of the dialog, since a cancelled one returns no fields: a name
        // typed and then cancelled is there again at the next opening. Writing to a ref does not
        // render the page again.
        entered.current = fields
        const text = textFields(fields, change)
        return (
          <>
            {text('supplierName', '供应商名称：', { maxLength: 28, placeholder: '请输入供应商名称' })}
            {text('addressString', '供应商地址：', { maxLength: 50, placeholder: '请输入供应商地址' })}
          </>
        )
      },
    })
    // A cancelled dialog leaves the list as it is.
    if (query) list.ask(query)
  }

  // The count is compared with `undefined`, so that a total of 0 is shown too.
  return (
    <Page
      title="供应商管理"
      actions={
        <>
          <TitleButton onClick={openNewSupplier}>新增</TitleButton>
          <MoreMenu
            actions={[
              { text: '供应商查询', onClick: openSupplierSearch },
              { text: '新增供应商', onClick: async () => (await openAddSupplierDialog()) && reload() },
              { text: '直联申请', onClick: () => open('applyDirectConnect') },
            ]}
          />
        </>
      }
      foot={<MenuTabs of="R_ERP_1008" />}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入供应商名称" {...searchedBy(list, 'supplierName')} />
          <FilterBar list={list} filters={filters} reset={everybody}>
            {list.totalCount !== undefined && <span className="soft">共{list.totalCount}位供应商</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} idOf={supplier => supplier.id} table={supplierTable(list)}>
        {supplier => <SupplierRow supplier={supplier} list={list} />}
      </PagedList>
    </Page>
  )
}
