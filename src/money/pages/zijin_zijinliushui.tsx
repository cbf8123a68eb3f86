/*
 * Lists the movements of the store's funds, with a search by document number and a filter panel.
 * Two queries live side by side: the list's, which was last asked for, and the panel's draft,
 * which reaches the list when it is applied. A search sends the draft together with the typed
 * number. Opening an entry stores it under a report key before the detail page opens, because that
 * page reads it from there.
 */
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { type Days, daysFilter, recentDays, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter, textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useQuery } from '../../ui/lists/useQuery'
import { listMessages, pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine } from '../MoneyLines'
import { amountText, withAmountTexts } from '../reports/amounts'
import { reportKeys } from '../reports/keys'
import { PurseAmount, PurseTime } from '../reports/PurseAmount'
import type { PurseEntry, PurseType } from '../reports/records'

/**
 * The type is held as text to suit the select, with an empty one for all types; the request body
 * turns it back.
 */
type Query = Days & { orderNumber: string; billType: string }

function onOpen(entry: PurseEntry) {
  reportKeys.zjlsList.set(withAmountTexts(entry, 'beginTotalMoney', 'money', 'endTotalMoney'))
  open('zijin_zijinliushui_xq')
}

const table: Table<PurseEntry> = {
  onOpen,
  columns: [
    { title: '时间', cell: entry => <PurseTime entry={entry} /> },
    { title: '流水类型', cell: entry => entry.billTypeName },
    { title: '单据号', cell: entry => entry.orderNumber },
    { title: '变动金额（元）', isFigure: true, cell: entry => <PurseAmount entry={entry} /> },
    { title: '余额（元）', isFigure: true, cell: entry => amountText(entry.endTotalMoney) },
  ],
}

export default function FundsFlow() {
  const [types, setTypes] = useState<PurseType[]>([])
  const [searched, setSearched] = useState('')
  // Clearing goes back to this month, whereas the list's first load asks for the recent days.
  const cleared: Query = { ...thisMonth(), orderNumber: '', billType: '' }
  const list = useServerList<PurseEntry, Query>(
    '/Api/Purse/List',
    { ...cleared, ...recentDays() },
    {
      pageSize: 20,
      ...listMessages,
      // The body's billType must follow the spread to replace the text: "3" finds the type whose
      // value is 3 and sends 3. An empty or unknown type sends null.
      body: query => ({
        ...query,
        billType: types.find(({ value }) => String(value) === query.billType)?.value ?? null,
        storeId: kept.cookieUserInfo.get()?.storeId,
        sortName: 'orderTime',
      }),
    },
  )
  // The panel has days and a number of its own, which count once it is applied; its type also at a pull from the top.
  const panel = useQuery(cleared, list.ask)
  // The test is by identity, so it relies on the filter bar passing back the very object it got as
  // reset; a copy would leave the typed number in the search line. That object also carries an
  // empty billType, so a reset clears the list's type as well.
  function choose(change: Partial<Query>) {
    panel.choose(change)
    if (change === cleared) setSearched('')
    if (change.billType !== undefined) list.choose({ billType: change.billType })
  }

  // Runs at each opening of the panel. The first answer with types in it is kept, while an empty
  // one leaves room for the next opening to fill the list.
  async function loadTypes() {
    const answered = await $list<PurseType>({ url: '/Api/Purse/PurseType', lostMsg: '' })
    setTypes(known => (known.length > 0 ? known : answered))
  }

  const options = [{ label: '全部', value: '' }, ...types.map(({ label, value }) => ({ label, value: String(value) }))]
  return (
    <Page
      title="资金流水"
      head={
        <div className="search-head">
          <SearchLine
            placeholder="请输入单据号"
            value={searched}
            onChange={setSearched}
            onSearch={orderNumber => list.ask({ ...panel.draft, orderNumber })}
          />
          <FilterBar<Query>
            list={{ ...panel, query: list.query, choose }}
            filters={[
              daysFilter,
              textFilter({ label: '单据号：', field: 'orderNumber', noun: '单据号' }),
              selectFilter({ label: '流水类型：', field: 'billType', options }),
            ]}
            reset={cleared}
            onOpen={loadTypes}
          />
        </div>
      }
      foot={<MenuTabs of="R_ERP_1006" />}
    >
      <PagedList list={pulledAsShown(list, { orderNumber: searched })} table={table}>
        {entry => (
          <MoneyLine
            name={entry.billTypeName}
            figure={<PurseAmount entry={entry} />}
            note={<PurseTime entry={entry} />}
            aside={`余额 ${amountText(entry.endTotalMoney)}`}
            onOpen={() => onOpen(entry)}
          >
            {entry.orderNumber && <span className="soft number">{entry.orderNumber}</span>}
          </MoneyLine>
        )}
      </PagedList>
    </Page>
  )
}
