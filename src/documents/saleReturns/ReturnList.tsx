import { type ReactNode, useState } from 'react'
import { getSearchParams, open } from '../../core/navigation/address'
import { type Days, uncomparedDaysFilter } from '../../ui/lists/DateQuery'
import type { Filter } from '../../ui/lists/filters'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { inYuan } from '../detail/DocumentDetail'
import { byOrderTime, DocumentList } from '../list/DocumentList'
import { usePickedPartner } from '../list/usePickedPartner'
import type { SaleReturnListRow } from '../records'

/** What both lists have; each page adds fields of its own. */
type Query = Days & { storeMemberName: string }

interface Props<Own> {
  url: string
  /** The days and the page's own fields: at first, and after a reset. */
  first: Own & Days
  reset: Partial<Own> & Days
  filters?: (Filter<Own> | undefined)[]
  /** It was opened for one member: no other can be picked. */
  isForMember?: boolean
  tabs: ReactNode
}

/** What the goods came to, where not all of that was paid back. */
const otherTotal = ({ totalAmount, returnAmount }: SaleReturnListRow) =>
  inYuan(totalAmount) !== inYuan(returnAmount) && `退货总额 ${inYuan(totalAmount)}`

/** Returns of sales, searched by their buyer. */
export function ReturnList<Own extends object>({ url, first, reset, filters = [], isForMember, tabs }: Props<Own>) {
  const [{ name = '', branchStoreId }] = useState(getSearchParams)
  const partner = usePickedPartner<Query>({
    label: '会员：',
    name: 'memberName',
    field: 'storeMemberName',
    openPicker: () => open('xuanzehuiyuan'),
    isFixed: isForMember,
  })
  const list = useServerList<SaleReturnListRow, Query>(
    url,
    { storeMemberName: name, ...byOrderTime, ...first },
    listMessages,
  )
  return (
    <DocumentList<SaleReturnListRow, Query>
      title="退货单据"
      list={list}
      search={{ field: 'storeMemberName', placeholder: '请输入客户姓名' }}
      filters={[uncomparedDaysFilter, partner.filter, ...(filters as Filter<object>[])]}
      reset={{ ...reset, storeMemberName: '' }}
      partner={partner}
      rows={{
        partner: { label: '客户', of: row => row.storeMemberName },
        amount: { label: '退款金额', figure: row => row.returnAmount },
        note: { label: '', of: otherTotal },
        onOpen: ({ id }) => open('xiaoshou_tuihuodanju_xq', { id, branchStoreId }),
      }}
      tabs={tabs}
    />
  )
}
