/*
 * Shows the changes of a store's score as a paged list, filtered by days and, where offered, by
 * type. The filter bar edits the list's query, which `body` turns into the server's request. The
 * table and the `MoneyLine` rows get their type name and figure from the same two functions, so
 * both forms of a row agree.
 */
import { lostMsg } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useBackInSight } from '../../ui/useBackInSight'
import { MoneyLine } from '../MoneyLines'
import { changeScoreTypes, type ScoreChange } from './records'

type Query = Days & { type: string }

interface Props {
  title: string
  onBack?(): void
  /**
   * Without it the type filter is left out and `type` stays empty, so changes of every type are
   * listed.
   */
  offersTypes?: boolean
}

const typeFilter = selectFilter<Query>({
  label: '变动类型',
  field: 'type',
  options: [{ value: '', label: '全部' }, ...changeScoreTypes],
})

/**
 * The listed values are strings, so the code is made one before comparing: 3 finds 签到, while null
 * or an unlisted code falls to 其他.
 */
const typeOf = ({ changeScoreType }: ScoreChange) =>
  changeScoreTypes.find(({ value }) => value === String(changeScoreType))?.label ?? '其他'

/**
 * A gain gets its plus sign here and a loss brings its own minus; 0 has neither sign nor alarm.
 */
function figureOf({ changeScore }: ScoreChange) {
  const score = toMoney(changeScore)
  return <b className={score < 0 ? 'alarm' : undefined}>{score > 0 ? `+${score}` : score} 积分</b>
}

const table: Table<ScoreChange> = {
  columns: [
    { title: '时间', cell: change => change.createTime },
    { title: '变动类型', cell: typeOf },
    { title: '备注', cell: change => change.remark },
    { title: '积分变动', isFigure: true, cell: figureOf },
  ],
}

/** How the store's platform score came and went. */
export function ScoreHistory({ offersTypes, ...page }: Props) {
  const first: Query = { ...thisMonth(), type: '' }
  const list = useServerList<ScoreChange, Query>('/Api/Store/GetStoreScoreHistoryPageList', first, {
    // The empty choice 全部 becomes 0 and then null, while '3' is sent as the number 3.
    body: ({ type, ...days }) => ({ ...days, changeScoreType: Number(type) || null, chargeType: 0 }),
    lostMsg,
  })
  // Score is paid for in WeChat, which opens over this page: only on the way back is there something to show.
  useBackInSight(list.pull)
  return (
    <Page
      {...page}
      head={<FilterBar list={list} reset={first} filters={[daysFilter, offersTypes ? typeFilter : undefined]} />}
    >
      <PagedList list={pulledAsShown(list)} table={table}>
        {change => (
          <MoneyLine name={typeOf(change)} figure={figureOf(change)} note={change.createTime} aside={change.remark} />
        )}
      </PagedList>
    </Page>
  )
}
