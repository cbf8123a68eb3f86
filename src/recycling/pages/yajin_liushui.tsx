/*
 * Lists the movements of deposits and opens the document behind a row. `asListed` reshapes each
 * server row before the list gets it: the new `id` tells rows apart, while `documentId` keeps the
 * server's own id for opening. Both amounts of a row pass through `signed`, so they follow the
 * same rule for their sign.
 */
import { accountKeys } from '../../account/keys'
import { MenuTabs } from '../../account/MenuTabs'
import { getUrlParam, open } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { DocumentList } from '../../documents/list/DocumentList'
import { textFilter } from '../../ui/lists/filters'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { signed, typeName } from '../deposits/flow'
import { memberSearch, usePickedMember } from '../deposits/pickedMember'
import { type DepositFlowRow, REFUNDED, TAKEN } from '../deposits/records'

interface Query {
  orderNo: string
  storeMemberName: string
}

/** A document and its undoing are two rows, so a row needs an id of its own. */
const asListed = (row: DepositFlowRow) => ({
  ...row,
  id: `${row.depositType} ${row.id}`,
  documentId: row.id,
  createTimeStr: row.createTime,
})
type Row = ReturnType<typeof asListed>

/**
 * Gives `undefined` when no menu is stored and `false` when the entry is absent or disabled; a tap
 * on a row then does nothing.
 */
const maySeeSales = () => accountKeys.menuAllList.get()?.some(({ id, disabled }) => id === 'R_ERP_1005' && !disabled)

/**
 * A row of any other type opens nothing. A refund is named as `ids` and not as `id`, since its
 * page offers to revoke only when it finds an `id`.
 */
function openDocument({ depositType, documentId }: Row) {
  if (!maySeeSales()) return
  if (depositType === TAKEN) open('xiaoshou_xiaoshoudanju_xq', { id: documentId })
  if (depositType === REFUNDED) open('yajin_yajindanju_xq', { ids: documentId })
}

/** Every deposit that was taken or has gone back. */
export default function DepositFlow() {
  const member = usePickedMember()
  const first = { orderNo: '', storeMemberName: getUrlParam('name') ?? '' }
  const list = useServerList<Row, Query>('/Api/OrderDeposit/SearchDeposit', first, {
    ...listMessages,
    // Two rows with the id 7 and the types `a` and `b` become `a 7` and `b 7`, and both keep 7 as
    // their `documentId`.
    rowsOf: (rows: DepositFlowRow[]) => rows.map(asListed),
  })
  return (
    <DocumentList<Row, Query>
      title="押金流水"
      list={list}
      search={memberSearch}
      filters={[textFilter<Query>({ label: '单据号：', field: 'orderNo', noun: '单据号' }), member.filter]}
      reset={{ orderNo: '', storeMemberName: '' }}
      partner={member}
      rows={{
        partner: { label: '会员', of: row => row.storeMemberName },
        subject: { label: '单号', of: row => row.orderNo },
        note: { label: '类型 / 单据金额', of: row => `${typeName(row)} ${toThousands(signed(row, row.totalAmount))}` },
        amount: { label: '实际金额', figure: row => signed(row, row.actualAmount) },
        onOpen: openDocument,
      }}
      tabs={<MenuTabs of="R_ERP_1022" />}
    />
  )
}
