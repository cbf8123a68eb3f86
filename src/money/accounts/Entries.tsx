/*
 * Shows the entries of one account, filtered by type, with its present balance above and a button
 * for a new entry below. HandedOver supplies the account, whose type and id go into each request
 * of the list. Opening an entry leaves a formatted copy under `holder.keys.entry`, where the
 * detail page reads it. When a left-over prepayment is caught up, the list reloads first and the
 * balance is refreshed after it.
 */
import { Button } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { Balance } from '../../ui/Balance'
import { Field, Select } from '../../ui/forms/Field'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { HandedOver } from '../HandedOver'
import { MoneyLine, Sums } from '../MoneyLines'
import { LeftPrepayments, useAccountNow, useEntryForm } from './accountList'
import { getTypes, type Holder } from './holders'
import type { AccountSummary, CreditBillEntry, CreditBillType } from './records'

export const Entries = ({ holder }: { holder: Holder }) => (
  <HandedOver entry={holder.keys.account} title="账款明细">
    {account => <EntriesOf holder={holder} handed={account} />}
  </HandedOver>
)

function EntriesOf({ holder, handed }: { holder: Holder; handed: AccountSummary }) {
  const { storeMemberType, storeMemberId } = handed
  const list = useServerList<CreditBillEntry, { billType?: CreditBillType['value'] }>(
    '/Api/CreditBill/BillList',
    {},
    {
      // Until a type is chosen `billType` is undefined, which a member's body turns into '' and a
      // supplier's into null.
      body: ({ billType }) => ({ storeMemberType, storeMemberId, ...holder.entries.body(billType) }),
      emptyLaterMsg: holder.entries.emptyLaterMsg,
      lostMsg,
    },
  )
  // `account` is undefined until the first answer. The head then shows no balance rather than the
  // handed one, which may be old, while the button falls back to `handed` for the id and name.
  const { account, refresh } = useAccountNow(holder, handed)
  const openEntryForm = useEntryForm(holder)
  const types = useAnswer(() => getTypes(holder)).answer ?? []
  // A type's value may be a number or a string, but Select compares strings. A chosen '4' is
  // therefore looked up in this list again, to ask with the 4 that the server sent.
  const choices = [{ label: '全部', value: '' }, ...types]

  function openEntry(entry: CreditBillEntry) {
    // The amounts become text here because the detail page prints them as they are, adding only a
    // unit. Spreading into a new object keeps the list's own rows unformatted. The key is set
    // before `open`, since the next page starts from it.
    holder.keys.entry.set({
      ...entry,
      accountAmount: toThousands(entry.accountAmount),
      accountDeductibleAmount: toThousands(entry.accountDeductibleAmount),
      actualAmount: toThousands(entry.actualAmount),
    })
    open(`${holder.pages}_list_mx_xq`)
  }

  const table: Table<CreditBillEntry> = {
    onOpen: openEntry,
    columns: [
      { title: '时间', cell: entry => entry.createTimeStr },
      { title: '账款类型', cell: entry => entry.storeMemberTypeName },
      { title: '账款单号', cell: entry => entry.orderNo },
      { title: '备注', cell: entry => entry.remark },
      { title: '账款金额（元）', isFigure: true, cell: entry => toThousands(entry.accountAmount) },
      { title: '实际金额（元）', isFigure: true, cell: entry => <Balance amount={entry.actualAmount} /> },
    ],
  }
  return (
    <Page
      title="账款明细"
      head={
        <>
          <Sums
            sums={[
              [handed.storeMemberTypeName ?? holder.noun, handed.storeMemberName],
              ['账户余额（元）', account && <Balance key="balance" amount={account.accountAmount} />],
            ]}
          />
          <div className="query-line">
            <Field label="类型筛选">
              <Select
                options={choices.map(({ label, value }) => ({ label, value: String(value) }))}
                value={String(list.draft.billType ?? '')}
                onChange={chosen =>
                  list.ask({ billType: choices.find(({ value }) => String(value) === chosen)?.value })
                }
              />
            </Field>
          </div>
        </>
      }
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => openEntryForm(account ?? handed)}>
            新增账款
          </Button>
        </div>
      }
    >
      <LeftPrepayments onCaughtUp={() => list.reload().then(refresh)} />
      <PagedList list={list} table={table}>
        {entry => (
          <MoneyLine
            name={entry.storeMemberTypeName}
            figure={
              <>
                <Balance amount={entry.actualAmount} /> 元
              </>
            }
            note={entry.createTimeStr}
            aside={entry.createName}
            onOpen={() => openEntry(entry)}
          />
        )}
      </PagedList>
    </Page>
  )
}
