/*
 * Lists deposit refunds by days, salesman and member, and lets a refund be opened or revoked from
 * its row. The filters and the search shape the query of one `useServerList`. Whether the region
 * credits points is asked through one promise with two readers: the row actions wait for it before
 * they offer to revoke, and opening a refund passes its answer to the detail page.
 */
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { getUrlParam, open } from '../../core/navigation/address'
import { $http, orElse } from '../../core/servers/server'
import { documentKeys } from '../../documents/keys'
import { DocumentList } from '../../documents/list/DocumentList'
import { loadSalesMan } from '../../sale/checkout/salesman'
import { Select } from '../../ui/forms/Field'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import type { Filter } from '../../ui/lists/filters'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { useAnswer, useSideList } from '../../ui/useAnswer'
import { memberSearch, usePickedMember } from '../deposits/pickedMember'
import type { DepositRefundDocument } from '../deposits/records'
import { revokeRefund } from '../deposits/refundWork'
import { inList } from '../takeBack'

/** All salesmen are no `userId` at first, a blank once "全部" was picked, and an empty text after a reset. */
type Query = Days & { storeMemberName: string; userId?: string }

/** Where the region credits points for packaging, a refund cannot be revoked. */
const hasWasteScore = () =>
  $http<{ accountScore?: unknown }>({ url: '/Api/SWCommon/GetConfigRegionAccountScore', showMsg: false }).then(
    ({ data }) => Boolean(Number(data?.accountScore)),
    orElse(false),
  )

function useSalesmanFilter(): Filter<Query> {
  const salesmen = useSideList(loadSalesMan).map(({ id, userName }) => ({ value: id, label: userName }))
  const label = '业务员：'
  return {
    label,
    // `undefined` and an empty text both turn into the blank here, so all three ways of saying
    // "all salesmen" show as 全部.
    control: ({ userId }, choose) => (
      <Select
        aria-label={label}
        options={[{ value: ' ', label: '全部' }, ...salesmen]}
        value={userId || ' '}
        onChange={next => choose({ userId: next })}
      />
    ),
    // No salesman has a blank or empty id, so nothing is found for "all", nor before the names
    // have arrived. The result is then `undefined` and not a label without a name.
    inForce({ userId }) {
      const chosen = salesmen.find(({ value }) => value === userId)
      return chosen && label + chosen.label
    },
  }
}

export default function RefundList() {
  // The state holds the promise itself. Later renders reuse it, so they send no further request.
  const [wasteScore] = useState(hasWasteScore)
  // Compared with `false` because an answer that is still on its way is `undefined`: nothing can
  // be revoked until it is known. An `accountScore` of 0, or none at all, resolves to `false` and
  // permits it; a score of 5 resolves to `true` and forbids it.
  const mayRevoke = useAnswer(() => wasteScore).answer === false
  const member = usePickedMember()
  const salesmanFilter = useSalesmanFilter()
  // A `name` in the address narrows the first query to that member, while a reset goes back to an
  // empty name.
  const first = { ...thisMonth(), storeMemberName: getUrlParam('name') ?? '' }
  const list = useServerList<DepositRefundDocument, Query>('/Api/OrderDeposit/Search', first, {
    ...listMessages,
    rowsOf: (rows: DepositRefundDocument[]) => rows.map(row => ({ ...row, createTimeStr: row.createTime })),
  })

  function revoke(refund: DepositRefundDocument) {
    documentKeys.creatTimeObj.set(refund.createTime ?? '')
    return revokeRefund(refund, inList(list))
  }

  return (
    <DocumentList<DepositRefundDocument, Query>
      title="押金单据"
      list={list}
      search={{ ...memberSearch, onSearch: member.forget }}
      filters={[daysFilter, salesmanFilter, member.filter]}
      reset={{ ...thisMonth(), storeMemberName: '', userId: '' }}
      partner={member}
      rows={{
        partner: { label: '会员', of: row => row.storeMemberName },
        subject: { label: '单号', of: row => row.orderNo },
        note: { label: '应退', figure: row => row.totalAmount },
        amount: { label: '实退', figure: row => row.actualAmount },
        // The answer travels in the address as text, which is why the detail page compares it with
        // `'true'`.
        onOpen: async ({ id }) => open('yajin_yajindanju_xq', { id, isWasteScore: await wasteScore }),
        actions: row => (mayRevoke ? [{ text: '撤销订单', run: () => revoke(row) }] : []),
      }}
      tabs={<MenuTabs of="R_ERP_1022" />}
    />
  )
}
