/*
 * Picks the members who get the text, by single ticks or all at once. The server's rows and the
 * selection are held apart: searching changes the rows, while the selection is local state that
 * only choose replaces. The pure helpers in sms/selection work out each next selection from the
 * present one, the rows and the member count. Confirming writes the result to the stored keys and
 * opens the composer.
 */
import { Button } from 'antd-mobile'
import { useCallback, useMemo, useState, useSyncExternalStore } from 'react'
import { open } from '../../core/navigation/address'
import { longToast, lostMsg } from '../../core/tell'
import { InFlow } from '../../ui/InFlow'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { HeldList } from '../../ui/lists/HeldList'
import { Pulled } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { smsFlow, smsKeys } from '../keys'
import type { SmsRecipient } from '../records'
import { confirmedSelection } from '../sms/keptComposition'
import { everybody, recipientsOf, type Selection, ticksOf, toggled, without } from '../sms/selection'
import { TickRow } from '../TickRow'

export default () => (
  <InFlow flow={smsFlow}>
    <RecipientPicker />
  </InFlow>
)

/** The server sends one page. */
const MOST_LISTED = 2000

/**
 * Serves as the opening query and as what the filter bar resets to.
 */
const first = { memberName: '', memberPhone: '' }
const phoneFilter = textFilter<typeof first>({ label: '手机号：', field: 'memberPhone', noun: '手机号' })

/** Nothing is stored before it is confirmed, so any other way out leaves the composer as it was. */
function RecipientPicker() {
  // The third type argument is that of dataExtend, which this list uses for a count of members and
  // which may be null.
  const list = useServerList<SmsRecipient, typeof first, number | null>('/Api/Member/SendSMSSearch', first, {
    pageSize: MOST_LISTED,
    rowsOf: recipientsOf,
    keepsRows: true,
    lostMsg,
  })
  // Subscribes to the list, so the page is drawn again when its rows or its phase change.
  const { rows, phase } = useSyncExternalStore(list.watch, list.state)
  // A missing or null count becomes 0, which the code below reads as not yet known.
  const memberCount = Number(list.dataExtend ?? 0)
  // Begins with the last confirmed selection, so opening the page again does not start from
  // nobody.
  const [selection, setSelection] = useState(confirmedSelection)
  // Made once for each selection and then asked row by row. It also keeps its identity between
  // renders, which drawRow depends on.
  const isTicked = useMemo(() => ticksOf(selection), [selection])

  // These stay the same while a search is typed, so that no row is drawn for a key.
  const choose = useCallback(
    (next: Selection) => {
      setSelection(next)
      // "All" meant them too. Chosen by name are only those who were listed once.
      const unlisted = selection.isAll && !next.isAll ? memberCount - everybody(selection, rows).recipients.length : 0
      // With 2500 members, of whom everybody() yields 2000, leaving "all" for a choice by name
      // reports 500. While the count is 0 the difference is not positive, so no toast appears.
      if (unlisted > 0) longToast(`另有 ${unlisted} 位会员没有列出，不再发给他们`)
    },
    [selection, rows, memberCount],
  )
  // Goes through choose, so unticking one member while "all" is on gives the same warning as
  // clearing the whole list.
  const toggle = useCallback(
    (id: string) => choose(toggled(selection, id, rows, memberCount)),
    [choose, selection, rows, memberCount],
  )
  // Depends only on the ticks and on toggle. A render caused by typing leaves both alone, so
  // HeldList gets the same function as before.
  const drawRow = useCallback(
    (row: SmsRecipient) => (
      <TickRow
        id={row.mumberId}
        name={row.mumberName}
        note={row.mumberPhone}
        isTicked={isTicked(row)}
        onToggle={toggle}
      />
    ),
    [isTicked, toggle],
  )

  // Recipients and the "all" flag belong together and are both written before the composer opens,
  // since it starts from what is kept.
  function confirm() {
    smsKeys.phoneMum.set(selection.recipients)
    smsKeys.isAll.set(selection.isAll)
    open('phoneMes')
  }

  // The length is tested because every() is true for an empty array, and an empty list would
  // otherwise offer to undo a choice.
  const areAllTicked = rows.length > 0 && rows.every(isTicked)
  // Until the server has counted them, "all" must not read as nobody.
  const [selectAll, all] = memberCount
    ? [`全选 ${memberCount} 位会员`, `全部 ${memberCount} 人`]
    : ['全选所有会员', '全部会员']
  return (
    <Page
      title="选择收信人"
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入会员姓名" {...searchedBy(list, 'memberName')} />
          <FilterBar list={list} filters={[phoneFilter]} reset={first}>
            {list.totalCount !== undefined && (
              <span className="soft">
                共 {list.totalCount} 人{list.totalCount > MOST_LISTED && `，列出前 ${MOST_LISTED} 人`}
              </span>
            )}
          </FilterBar>
        </div>
      }
      foot={
        <div className="page-buttons">
          <Button
            disabled={rows.length === 0}
            onClick={() => choose(areAllTicked ? without(selection, rows) : everybody(selection, rows))}
          >
            {areAllTicked ? '取消全选' : selectAll}
          </Button>
          <Button color="primary" onClick={confirm}>
            确定（{selection.isAll ? all : `${selection.recipients.length} 人`}）
          </Button>
        </div>
      }
    >
      <Pulled onRefresh={list.pull}>
        <HeldList
          rows={rows}
          question={list.query}
          loading={{ phase: phase === 'ready' ? 'loaded' : phase, load: list.retry }}
        >
          {drawRow}
        </HeldList>
      </Pulled>
    </Page>
  )
}
