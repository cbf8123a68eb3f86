/*
 * Lists the store's other income for a time frame and a type, with the count and total above it,
 * and takes new income by scanning a payment code. The filters drive one server list, which feeds
 * both the rows and the sums. A new receipt passes from the button, through a check that a
 * scanning way is open, to the form; the collection and the form both reload the list.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { kept } from '../../core/keys'
import { replace } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { type Amount, ToMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { scanWay } from '../codePayment'
import { useCollection } from '../collection/useCollection'
import { IncomeForm } from '../income/IncomeForm'
import { INCOME_TYPES } from '../income/incomeTypes'
import type { IncomeRecord, IncomeTypeRecord } from '../income/records'
import { MoneyLine, Sums } from '../MoneyLines'
import { tellNotOpened, usePayWays } from '../usePayWays'

/**
 * The wide layout of the rows; the same record is drawn as a MoneyLine in the page below, so a
 * change of what is shown belongs in both.
 */
const table: Table<IncomeRecord> = {
  columns: [
    { title: '收款类型', cell: (income, index) => words`${index + 1}. ${income.incomeName}` },
    { title: '时间', cell: income => income.createTime },
    { title: '收款人', cell: income => income.createName },
    { title: '备注', cell: income => income.remark },
    { title: '金额（元）', isFigure: true, cell: income => <b>{ToMoney(income.amount)}</b> },
  ],
}

type Query = Days & { incomeId: string }

/**
 * A function and not a constant, so the month is worked out at each call. It serves as the first
 * query and as what the filter bar resets to.
 */
const thisMonthsIncomes = (): Query => ({ incomeId: '', ...thisMonth() })

/** What the store has taken beside its sales; more is collected here, always by payment code. */
export default function Incomes() {
  // The third type argument is the shape of dataExtend, in which the server sends the total beside
  // the rows. The body renames the query's fields to the server's own: startTime goes out as bTime
  // and endTime as eTime.
  const list = useServerList<IncomeRecord, Query, Amount>('/Api/StoreInCome/GetIncomeList', thisMonthsIncomes(), {
    body: ({ incomeId, startTime, endTime }) => ({
      storeid: kept.storeId.get(),
      incomeId,
      bTime: startTime,
      eTime: endTime,
    }),
    ...listMessages,
  })
  const { payWays, knownPayWays } = usePayWays()
  // Until the ways are known this is worked out from an empty list. The form below needs both this
  // and isAdding, so it is not drawn without a way.
  const way = scanWay(payWays ?? [])
  const collection = useCollection('/Api/StoreInCome/Add', list.reload)
  const [isAdding, setAdding] = useState(false)
  // Feeds both the type filter and the form. While it is unknown or lost, the filter offers just
  // the entry for all types.
  const known = useAnswer(() => $list<IncomeTypeRecord>({ url: INCOME_TYPES, lostMsg }))
  const types = (known.answer ?? []).map(({ id, name }) => ({ value: id, label: name }))
  const typeFilter = selectFilter<Query>({
    label: '收款类型',
    field: 'incomeId',
    options: [{ value: '', label: '全部类型' }, ...types],
  })

  // Awaits the ways instead of reading way from the render, since a tap may come before they have
  // arrived. Types that failed to load are asked for again here, without waiting: the form opens
  // at once and gets them by a later render.
  async function add() {
    if (!scanWay(await knownPayWays())) return tellNotOpened()
    if (known.phase === 'failed') known.load()
    setAdding(true)
  }

  // Tells a total not yet known from a real one; without it an amount would be formatted before
  // the server has answered.
  const isAnswered = list.totalCount !== undefined
  return (
    <Page
      title="扫码收款"
      onBack={() => replace('index')}
      head={
        <>
          <FilterBar<Query> list={askingAtOnce(list)} filters={[daysFilter, typeFilter]} reset={thisMonthsIncomes()} />
          <Sums
            sums={[
              ['收款笔数', list.totalCount],
              ['收款总额', isAnswered ? `${ToMoney(list.dataExtend)} 元` : undefined],
            ]}
          />
        </>
      }
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => void add()}>
            新增收款
          </Button>
        </div>
      }
    >
      <PagedList list={list} table={table}>
        {(income, index) => (
          <MoneyLine
            name={words`${index + 1}. ${income.incomeName}`}
            figure={<span className="price">{ToMoney(income.amount)} 元</span>}
            note={words`${income.createTime} ${income.remark}`}
            aside={income.createName}
          />
        )}
      </PagedList>
      {isAdding && way && (
        <IncomeForm {...{ types, way, collection }} onBooked={list.reload} onClose={() => setAdding(false)} />
      )}
    </Page>
  )
}
