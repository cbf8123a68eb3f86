/*
 * Shows the accounts of one kind of holder, members or suppliers, with three totals above them and
 * a search by name. The `holder` object supplies what differs between the two: the noun, the
 * request body, the way back and whether branches can be filtered. One `list` feeds the totals,
 * the search and the rows, so a new question to the server goes through its `ask`. Rows open the
 * entries of an account, and their button opens a form for a new one.
 */
import { Button } from 'antd-mobile'
import { useBranchChoices } from '../../account/branches'
import { MenuTabs } from '../../account/MenuTabs'
import { hasRestrictedRole } from '../../account/menu'
import { replace } from '../../core/navigation/address'
import { toMoney } from '../../core/values/money'
import { Balance } from '../../ui/Balance'
import { RowButton } from '../../ui/buttons'
import { Field, Select } from '../../ui/forms/Field'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import type { Asking } from '../../ui/lists/useQuery'
import { pulledAsShown } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine, Sums } from '../MoneyLines'
import { LeftPrepayments, openEntries, SearchMenu, useAccountNames, useAccounts, useEntryForm } from './accountList'
import { type AccountsQuery, type Holder, member, supplier } from './holders'
import type { AccountSummary, AccountTotals } from './records'

/**
 * Renders nothing while `useBranchChoices` gives no choices. A picked branch is asked for at once.
 */
function BranchFilter({ list }: { list: Asking<AccountsQuery> }) {
  const branches = useBranchChoices({ value: '', label: '全部' })
  if (!branches) return null
  return (
    <div className="query-line">
      <Field label="门店">
        <Select options={branches} value={list.draft.branchId} onChange={branchId => list.ask({ branchId })} />
      </Field>
    </div>
  )
}

/** The accounts of all members or of all suppliers, with their totals. */
export function Accounts({ holder }: { holder: Holder }) {
  const { noun } = holder
  const list = useAccounts(holder.accounts.body)
  const nameOf = useAccountNames(holder, list)
  const openEntryForm = useEntryForm(holder)
  // The button in the page's actions leads to this other list, and is left out for a restricted
  // role.
  const other = holder === member ? supplier : member
  // Without `dataExtend` this yields no element, and `Sums` then shows a dash in place of the
  // figure.
  const total = (name: keyof AccountTotals, isOwed?: boolean) =>
    list.dataExtend && (
      <>
        <Balance amount={list.dataExtend[name]} isOwed={isOwed} /> 元
      </>
    )
  // Used by the table's last column and by the card's `aside`, so both open the same form.
  const addButton = (account: AccountSummary) => <RowButton text="新增账款" onClick={() => openEntryForm(account)} />
  // The card further down repeats the name, balance and button of these columns, and adds
  // `storeMemberTypeName`.
  const table: Table<AccountSummary> = {
    onOpen: account => openEntries(holder, account),
    columns: [
      { title: noun, cell: nameOf },
      { title: '账户余额（元）', isFigure: true, cell: account => <Balance amount={account.accountAmount} /> },
      { title: '操作', isFigure: true, cell: addButton },
    ],
  }
  // Typing in the search line calls `choose`, while submitting it calls `ask`, as the search menu
  // does. Arrears above 0 are passed on as owed. The active tab is the members' one for suppliers
  // too.
  return (
    <Page
      title={`${noun}账款`}
      onBack={holder.accounts.leave}
      actions={
        <>
          {!hasRestrictedRole() && (
            <Button size="small" fill="none" color="primary" onClick={() => replace(`${other.pages}_list`)}>
              看{other.noun}
            </Button>
          )}
          <SearchMenu noun={noun} onSearch={name => list.ask({ name })} />
        </>
      }
      head={
        <>
          <div className="search-head">
            <SearchLine
              placeholder={`输入${noun}名称查找`}
              value={list.draft.name ?? ''}
              onChange={name => list.choose({ name })}
              onSearch={name => list.ask({ name })}
            />
            {holder.isChainWide && <BranchFilter list={list} />}
          </div>
          <Sums
            sums={[
              ['总余额', total('balanceAmount')],
              ['预付款', total('advanceAmount')],
              ['欠款', total('arrearsAmount', toMoney(list.dataExtend?.arrearsAmount) > 0)],
            ]}
          />
        </>
      }
      foot={<MenuTabs of="R_ERP_1006" active={`${member.pages}_list`} />}
    >
      <LeftPrepayments onCaughtUp={list.reload} />
      <PagedList list={pulledAsShown(list)} table={table}>
        {account => (
          <MoneyLine
            name={nameOf(account)}
            figure={
              <>
                <span className="soft">余额 </span>
                <Balance amount={account.accountAmount} /> 元
              </>
            }
            note={account.storeMemberTypeName}
            aside={addButton(account)}
            onOpen={() => openEntries(holder, account)}
          />
        )}
      </PagedList>
    </Page>
  )
}
