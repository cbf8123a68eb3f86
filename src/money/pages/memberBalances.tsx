/*
 * Lists members with their account balances and opens a member's entries on a tap.
 * `ownMembersBody` shapes the request, and `member` supplies the wording and the kind of holder
 * for the names and the entries. A search by name asks the list again.
 */
import { Balance } from '../../ui/Balance'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { openEntries, SearchMenu, useAccountNames, useAccounts } from '../accounts/accountList'
import { member, ownMembersBody } from '../accounts/holders'
import type { AccountSummary } from '../accounts/records'
import { MoneyLine } from '../MoneyLines'

/** The balances of the store's own members and no more, for a role that shall not see the totals. */
export default function MemberBalances() {
  // The body passed here is what limits the accounts; the rest of the page shows whatever the list
  // returns.
  const list = useAccounts(ownMembersBody)
  const nameOf = useAccountNames(member, list)
  // Built inside the component because its cells need `nameOf`, which depends on this list.
  const table: Table<AccountSummary> = {
    onOpen: account => openEntries(member, account),
    columns: [
      { title: member.noun, cell: nameOf },
      { title: '账户余额（元）', isFigure: true, cell: account => <Balance amount={account.accountAmount} /> },
    ],
  }
  // The name searched for is shown above the rows as long as it is in force, since the search
  // itself sits in a menu and a narrowed list could pass for the whole.
  return (
    <Page title="会员余额" actions={<SearchMenu noun={member.noun} onSearch={name => list.ask({ name })} />}>
      {list.query.name && <p className="soft list-count">会员名：{list.query.name}</p>}
      <PagedList list={list} table={table}>
        {account => (
          <MoneyLine
            name={nameOf(account)}
            figure={
              <>
                <Balance amount={account.accountAmount} /> 元
              </>
            }
            onOpen={() => openEntries(member, account)}
          />
        )}
      </PagedList>
    </Page>
  )
}
