/*
 * Shows the balance, income and expense of a purse above a paged list of its movements. Totals and
 * list are loaded by separate calls, so one can fail while the other stands. The flag `isShown`
 * masks the amounts of both, but only in what is rendered: the data are fetched either way.
 */
import { Tag } from 'antd-mobile'
import { useState } from 'react'
import { $record } from '../../core/servers/server'
import { type Amount, ToMoney } from '../../core/values/money'
import { MoneyLine, Sums } from '../../money/MoneyLines'
import { EyeButton } from '../../ui/buttons'
import { daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import type { PurseHistoryRow, PurseRecord } from '../records'

const HIDDEN = '******'

/**
 * A function, so that the month is worked out anew at each call. It gives both the first query and
 * the state the filter bar resets to, and the Query type follows from it.
 */
const everything = () => ({ purseType: '', keyword: '', ...thisMonth() })
type Query = ReturnType<typeof everything>

const kindFilter = buttonsFilter<Query>({
  label: '商品类型：',
  field: 'purseType',
  options: [
    { value: '', label: '全部' },
    { value: '2', label: '收入' },
    { value: '1', label: '支出' },
  ],
})

/**
 * Type 1 alone is an expense; any other value, 3 included, is shown as income with a plus.
 */
const isExpense = (row: PurseHistoryRow) => row.purseType === 1

function titleOf(row: PurseHistoryRow) {
  // Type 3 is named by its remark, the others by their grant type. An empty name leaves the
  // brackets off.
  const name = row.purseType === 3 ? row.remark : row.grantTypeName
  return (
    <>
      <Tag round>{isExpense(row) ? '支' : '收'}</Tag> {isExpense(row) ? '支出' : '收入'}
      {name && `(${name})`}
    </>
  )
}

/** The store's purse in the programme. Its amounts are hidden from who looks over the counter, until the eye is tapped. */
export default function Purse() {
  const totals = useAnswer(() =>
    $record<PurseRecord>({ url: '/Api/SWPurse/GetDetail', lostMsg: '数据请求失败，请稍后重试' }),
  )
  const list = useServerList<PurseHistoryRow, Query>('/Api/SWPurse/GetPurseHistoryPageList', everything(), {
    ...listMessages,
    // The filter buttons hold text, while the request carries a number or null: '2' goes out as 2
    // and '' as null. The test comes first because Number('') would be 0.
    body: query => ({ ...query, purseType: query.purseType ? Number(query.purseType) : null }),
  })
  const [isShown, setShown] = useState(false)
  // Hiding is tested first, so the mask stands even while the totals load. Once shown, '--' marks
  // totals that have no answer.
  const total = (amount: Amount) => (!isShown ? HIDDEN : totals.answer ? `${ToMoney(amount)} 元` : '--')
  // After a failure the retry button takes the place of the balance, even while amounts are
  // hidden; the other two sums still go through `total`.
  const balance =
    totals.phase === 'failed' ? (
      <button type="button" className="good" onClick={totals.load}>
        点击重试
      </button>
    ) : (
      total(totals.answer?.balanceAmount)
    )
  // The sign comes from the kind of the row. Table and cards both use this function, so the mask
  // covers both layouts.
  const moneyOf = (row: PurseHistoryRow) => (isShown ? (isExpense(row) ? '-' : '+') + ToMoney(row.money) : HIDDEN)
  const columns = [
    { title: '时间', cell: (row: PurseHistoryRow) => row.orderTime },
    { title: '收支', cell: titleOf },
    { title: '金额（元）', cell: moneyOf, isFigure: true },
  ]
  return (
    <Page
      title="资金"
      actions={<EyeButton what="金额" isOpen={isShown} onToggle={() => setShown(!isShown)} />}
      head={
        <>
          <Sums
            sums={[
              ['账户余额（元）', balance],
              ['收入', total(totals.answer?.totalInAmount)],
              ['支出', total(totals.answer?.totalOutAmount)],
            ]}
          />
          <div className="search-head">
            <SearchLine placeholder="请输入要查询的关键字" {...searchedBy(list, 'keyword')} />
            <FilterBar list={list} filters={[daysFilter, kindFilter]} reset={everything()} />
          </div>
        </>
      }
    >
      <PagedList list={list} table={{ columns }}>
        {row => <MoneyLine name={titleOf(row)} figure={<b>{moneyOf(row)}</b>} note={row.orderTime} />}
      </PagedList>
    </Page>
  )
}
