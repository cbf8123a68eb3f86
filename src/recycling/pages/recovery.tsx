/*
 * Lists the store's own recovery records and leads to adding, viewing, editing and deleting them.
 * The setting `hasOlderRecoveryList` decides the address, the request body, the deletion request,
 * the way back and whether a row offers editing. The query has the same fields in both cases, and
 * `older.body` only renames them for the request.
 */
import { open, replace } from '../../core/navigation/address'
import { hasOlderRecoveryList } from '../../core/settings'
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

/**
 * The old form is forgotten before the page opens, or the new one could start with its leftovers.
 * A new record passes no id.
 */
function openForm(page: string, recoveryId?: string) {
  forgetForm()
  open(page, { recoveryId })
}

const firstQuery = () => ({ keyword: '', ...thisMonth() })

/** How an older server lists and deletes the records. They are edited on their own page alone. */
const older = hasOlderRecoveryList && {
  url: '/Api/Recovery/Search',
  body: ({ keyword, startTime, endTime }: ReturnType<typeof firstQuery>) => ({
    search: keyword,
    startDate: startTime,
    endDate: endTime,
  }),
  // The ids go as a list, even for a single record.
  deletion: (id: string) => ({ url: '/Api/Recovery/Delete', data: { delId: [id] } }),
}

/** The store's own records, by giver and days. */
export default function RecordList() {
  const first = firstQuery()
  // When `older` is false, `body` is undefined here and the list gets no builder.
  const { url, body } = older || { url: '/Api/Recycle/GetPageList' }
  const list = useServerList<StoredRecord, typeof first>(url, first, { ...listMessages, body })

  // Declining the confirmation causes neither a request nor a reload. The second argument of
  // `deleteRecord` replaces its request for the older server, and is empty otherwise.
  async function deleteRecyclingRecord(record: StoredRecord) {
    // A lost answer may hide a deletion.
    if (await confirmDeletion(record))
      await deleteRecord(record.id, older ? older.deletion(record.id) : {}).finally(list.reload)
  }

  return (
    <Page
      title="回收记录"
      onBack={older ? undefined : () => replace('index')}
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
            // Each line reads as packaging and quantity: lines of 3 and 5 give 'A×3，B×5'. A record
            // without `items` gives undefined.
            of: ({ items }) => items?.map(line => words`${packageText(line)}×${line.quantity}`).join('，'),
          },
          amount: { label: '回收金额', figure: record => paidFor(record.items) },
          onOpen: record => open('recovery_xq', { recoveryId: record.id }),
          actions: record => [
            ...(older ? [] : [{ text: '编辑', run: () => openForm('recovery_bj', record.id) }]),
            { text: '删除', run: () => deleteRecyclingRecord(record) },
          ],
        }}
      />
    </Page>
  )
}
