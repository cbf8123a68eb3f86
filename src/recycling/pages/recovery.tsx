import { open, replace } from '../../core/address'
import { ToMoney } from '../../core/money'
import { confirm, yesOrNo } from '../../core/tell'
import { words } from '../../core/words'
import { TitleButton } from '../../ui/buttons'
import { ActionRow } from '../../ui/lists/ActionRow'
import { daysFilter } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { listOptions, thisMonth } from '../lists'
import '../orders/orders.css'
import { packageText, paidFor, type StoredRecord } from '../ownRecords/record'
import { deleteRecord, forgetForm } from '../ownRecords/recordWork'

function openForm(page: string, recoveryId?: string) {
  forgetForm()
  open(page, { recoveryId })
}

/** The store's own records, by giver and days. */
export default function RecordList() {
  const first = { keyword: '', ...thisMonth() }
  const list = useServerList<StoredRecord, typeof first>('/Api/Recycle/GetPageList', first, listOptions)

  async function deleteRecyclingRecord({ id, giver }: StoredRecord) {
    if (!(await confirm(words`确认删除？（${giver}）`, { title: '删除', ...yesOrNo }))) return
    await deleteRecord(id)
    await list.reload()
  }

  return (
    <Page
      title="回收记录"
      onBack={() => replace('index')}
      actions={<TitleButton onClick={() => openForm('recovery_add')}>新增</TitleButton>}
      head={
        <>
          <SearchLine placeholder="请输入交回人姓名或电话" {...searchedBy(list, 'keyword')} />
          <FilterBar list={list} filters={[daysFilter]} reset={first}>
            {list.totalCount !== undefined && <span>共 {list.totalCount} 条</span>}
          </FilterBar>
        </>
      }
    >
      <PagedList list={list} idOf={record => record.id}>
        {record => (
          <ActionRow
            actions={[
              { text: '编辑', color: 'primary', onClick: () => openForm('recovery_bj', record.id) },
              { text: '删除', color: 'danger', onClick: () => deleteRecyclingRecord(record) },
            ]}
            onOpen={() => open('recovery_xq', { recoveryId: record.id })}
          >
            <div className="order-row-head">
              <b className="clip">{record.giver || '--'}</b>
              <span className="soft number">{record.createTime}</span>
            </div>
            <div className="order-row-head soft">
              <span className="clip">
                {record.items?.map(line => words`${packageText(line)}×${line.quantity}`).join('，')}
              </span>
              <span>
                <span className="price">{ToMoney(paidFor(record.items))}</span> 元
              </span>
            </div>
          </ActionRow>
        )}
      </PagedList>
    </Page>
  )
}
