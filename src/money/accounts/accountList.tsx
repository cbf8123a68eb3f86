/** What the lists of accounts and of entries have in common. */
import { useEffect, useState, useSyncExternalStore } from 'react'
import { useMemberRights } from '../../account/branches'
import { open } from '../../core/navigation/address'
import { $http, orElse, type Request } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { decimal } from '../../core/values/money'
import type { Option } from '../../ui/choices/options'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import type { ListPages } from '../../ui/lists/listPages'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { MoreMenu } from '../../ui/MoreMenu'
import { useCollection } from '../collection/useCollection'
import { ADD_ENTRY } from './entry'
import type { AccountsQuery, Holder } from './holders'
import type { AccountSummary, AccountsAnswer, AccountTotals } from './records'

const LIST_ACCOUNTS = '/Api/CreditBill/List'

/** The answer has the accounts among their totals. */
async function listAccounts(request: Request) {
  const { data, ...answer } = await $http<AccountsAnswer | null>(request)
  const { objectList, ...totals } = data ?? {}
  return { ...answer, data: objectList ?? [], dataExtend: data && totals }
}

export const useAccounts = (body: Holder['accounts']['body']) =>
  useServerList<AccountSummary, AccountsQuery, AccountTotals | null>(
    LIST_ACCOUNTS,
    { branchId: '' },
    { body, via: listAccounts, ...listMessages },
  )

/** An account as it stands now. The server searches by name alone, and others of a like name may fill pages before it. */
async function findAccount({ accounts }: Holder, { storeMemberId, storeMemberName }: AccountSummary) {
  const pageSize = 10
  for (let pageIndex = 1; ; pageIndex++) {
    const asked = { ...accounts.body({ name: storeMemberName ?? '', branchId: '' }), pageIndex, pageSize }
    const { data: page, totalCount } = await listAccounts({ url: LIST_ACCOUNTS, data: asked, showMsg: false })
    const found = page.find(account => account.storeMemberId === storeMemberId)
    if (found || page.length === 0 || pageIndex * pageSize >= Number(totalCount)) return found
  }
}

/** The balance of an account that was handed over or picked may be old. It is asked for again, and unknown until then. */
export function useAccountNow(holder: Holder, handed: AccountSummary) {
  const [account, setAccount] = useState<AccountSummary>()
  async function refresh() {
    setAccount(await findAccount(holder, handed).catch(orElse(undefined)))
  }
  useEffect(() => void refresh(), [])
  return { account, refresh }
}

/**
 * Whether an account's balance is another than the user has last `seen`: a colleague may have paid it out, or taken what
 * was owed. What was seen of another account tells nothing.
 */
export async function hasMoved(holder: Holder, account: AccountSummary, seen?: AccountSummary) {
  const now = await findAccount(holder, account).catch(orElse(undefined))
  return now?.storeMemberId === seen?.storeMemberId && !decimal(now?.accountAmount).eq(decimal(seen?.accountAmount))
}

/** Answers what tells an account's name. Where two are alike, the holders are fetched, whose labels tell them apart. */
export function useAccountNames({ newAccount }: Holder, list: ListPages<AccountSummary>) {
  const hasNamesakes = useSyncExternalStore(list.watch, () => {
    const { rows } = list.state()
    return new Set(rows.map(row => row.storeMemberName)).size < rows.length
  })
  const [holders, setHolders] = useState<Option[]>([])
  useEffect(() => {
    if (hasNamesakes && holders.length === 0) newAccount.choices({ lostMsg: '' }).then(setHolders)
  }, [hasNamesakes])
  return ({ storeMemberId, storeMemberName }: AccountSummary) =>
    holders.find(({ value }) => value === storeMemberId)?.label ?? storeMemberName
}

export function openEntries({ keys, pages }: Holder, account: AccountSummary) {
  keys.account.set(account)
  open(`${pages}_list_mx`)
}

/** Answers what opens an account's entry form, for a store that may add to it. A right that has not arrived is not granted. */
export function useEntryForm({ isChainWide, keys, pages }: Holder) {
  const may = useMemberRights(isChainWide)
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
