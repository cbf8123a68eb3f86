import { open, replace } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { Documents } from '../../documents/list/Documents'
import { TitleButton } from '../../ui/buttons'
import { thisMonth } from '../../ui/lists/DateQuery'
import { ListHead } from '../../ui/lists/ListHead'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { confirmDeletion } from '../confirmDeletion'
import { packageText, paidFor, type StoredRecord } from '../ownRecords/record'
import { deleteRecord, forgetForm } from '../ownRecords/recordWork'

function openForm(page: string, recoveryId?: string) {
  forgetForm()
  open(page, { recoveryId })
}

/** The store's own records, by giver and days. */
export default function RecordList() {
  const first = { keyword: '', ...thisMonth() }
  const list = useServerList<StoredRecord, typeof first>('/Api/Recycle/GetPageList', first, listMessages)

  async function deleteRecyclingRecord(record: StoredRecord) {
    // A lost answer may hide a deletion.
    if (await confirmDeletion(record)) await deleteRecord(record.id).finally(list.reload)
  }

  return (
    <Page
      title="回收记录"
      onBack={() => replace('index')}
      actions={<TitleButton onClick={() => openForm('recovery_add')}>新增</TitleButton>}
      head={<ListHead {...{ list, first }} field="keyword" placeholder="请输入交回人姓名或电话" unit="条" />}
    >
      <Documents
        list={list}
        rows={{
          partner: { label: '交回人', of: record => record.giver || '--' },
          time: record => record.createTime,
          subject: {
            label: '包装物',
            of: ({ items }) => items?.map(line => words`${packageText(line)}×${line.quantity}`).join('，'),
          },
          amount: { label: '回收金额', figure: record => paidFor(record.items) },
          onOpen: record => open('recovery_xq', { recoveryId: record.id }),
          actions: record => [
            { text: '编辑', run: () => openForm('recovery_bj', record.id) },
            { text: '删除', run: () => deleteRecyclingRecord(record) },
          ],
        }}
      />
    </Page>
  )
}
