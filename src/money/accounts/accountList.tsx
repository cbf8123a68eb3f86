/** What the lists of accounts and of entries have in common. */
import { useBranchRights } from '../../account/branches'
import { open } from '../../core/address'
import { lostMsg, toast } from '../../core/tell'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { useServerList } from '../../ui/lists/useServerList'
import { MoreMenu } from '../../ui/MoreMenu'
import { useCollection } from '../collection/useCollection'
import { ADD_ENTRY } from './entry'
import type { AccountsQuery, Holder } from './holders'
import type { AccountSummary, AccountsAnswer, AccountTotals } from './records'

export const LIST_ACCOUNTS = '/Api/CreditBill/List'

export const useAccounts = (body: Holder['accounts']['body']) =>
  useServerList<AccountSummary, AccountsQuery, AccountTotals | undefined>(
    LIST_ACCOUNTS,
    { branchId: '' },
    {
      body,
      rowsOf: ({ objectList }: AccountsAnswer) => objectList ?? [],
      extendOf: ({ objectList: _, ...totals }: AccountsAnswer) => totals,
      emptyLaterMsg: '未查询到更多数据',
      lostMsg,
    },
  )

export function openEntries({ keys, pages }: Holder, account: AccountSummary) {
  keys.account.set(account)
  open(`${pages}_list_mx`)
}

/** Answers what opens an account's entry form. A right that has not arrived is not granted. */
export function useEntryForm({ keys, pages, isChainWide }: Holder) {
  const may = useBranchRights('members', isChainWide)
  return (account: AccountSummary) => {
    if (isChainWide && !may('isSetAccount')) return toast('暂无新增连锁店会员账款的权限，请联系总店开通！')
    keys.account.set(account)
    open(`${pages}_list_mx_add`)
  }
}

/** Takes up prepayments that were charged and never booked, on the pages where the clerk looks for them. */
export function LeftPrepayments({ onCaughtUp }: { onCaughtUp(): void }) {
  useCollection(ADD_ENTRY, onCaughtUp)
  return null
}

export function SearchMenu({ noun, onSearch }: { noun: string; onSearch(name: string): void }) {
  const title = `${noun}查询`
  const onClick = async () => {
    const asked = await openForm({
      title,
      fields: { name: '' },
      children: (fields, change) =>
        textFields(fields, change)('name', `${noun}名：`, { placeholder: `请输入${noun}名称` }),
    })
    if (asked) onSearch(asked.name)
  }
  return <MoreMenu actions={[{ text: title, onClick }]} />
}
