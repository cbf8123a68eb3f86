import { Balance } from '../../ui/Balance'
import { PagedList } from '../../ui/lists/PagedList'
import { Page } from '../../ui/Page'
import { openEntries, SearchMenu, useAccountNames, useAccounts } from '../accounts/accountList'
import { member, ownMembersBody } from '../accounts/holders'
import { MoneyLine } from '../MoneyLines'

/** The balances of the store's own members and no more, for a role that shall not see the totals. */
export default function MemberBalances() {
  const list = useAccounts(ownMembersBody)
  const nameOf = useAccountNames(member, list)
  return (
    <Page title="会员余额" actions={<SearchMenu noun={member.noun} onSearch={name => list.ask({ name })} />}>
      {list.query.name && <p className="soft list-count">会员名：{list.query.name}</p>}
      <PagedList list={list}>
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
