/*
 * Filters the bookkeeping records by day and by kind of document. What is in force is read from
 * the list's query, while the days and the kind picked in the panel are drafts of this component.
 * A draft reaches the list only when its own section is confirmed, and every confirmation or reset
 * closes the panel and asks anew.
 */
import { Button } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DayButtons } from '../../ui/choices/DateRange'
import { pickTime } from '../../ui/choices/pickTime'
import { FilterPanel } from '../../ui/lists/FilterPanel'
import type { Asking } from '../../ui/lists/useQuery'

/** An empty day is no limit. */
export interface RecordQuery {
  bTime: string
  eTime: string
  orderType: number
}

export function lastMonth() {
  const { from, to } = monthsBack(now(), 1)
  return { bTime: from, eTime: to }
}

export const ALL_KINDS = 99

/**
 * The values are strings for the choice buttons, while the query holds a number; confirming
 * converts them back.
 */
const kinds = [
  { label: '全部', value: String(ALL_KINDS) },
  { label: '销售', value: '1' },
  { label: '进货', value: '13' },
]

/**
 * What the drafts start from. They are not filled from the query, so the panel can show no days
 * while the line above names a period.
 */
const noDays = { bTime: '', eTime: '' }
/**
 * The order matters: the first is used as the start and the second as the end.
 */
const ends = [
  { field: 'bTime', unchosen: '选择开始时间', title: '选择开始日期' },
  { field: 'eTime', unchosen: '选择结束时间', title: '选择结束日期' },
] as const

/**
 * The line above the records, and the panel that it opens: days and kind, each confirmed by itself. Confirming no days
 * drops the limit; a reset goes back to the last month.
 */
export function RecordFilters({ list }: { list: Asking<RecordQuery> & { totalCount?: number } }) {
  const [isOpen, setOpen] = useState(false)
  const [days, setDays] = useState(noDays)
  const [kind, setKind] = useState(kinds[0].value)
  const { bTime, eTime, orderType } = list.query
  // One open end is named as such: a start without an end reads as that day 至 不限. Only with both
  // empty does it say 全部时间.
  const inForce = [bTime || eTime ? `${bTime || '不限'} 至 ${eTime || '不限'}` : '全部时间']
  // Relies on every orderType other than ALL_KINDS being in kinds. A number that is missing there
  // finds no label and throws, so a new kind has to be added to the table first.
  if (orderType !== ALL_KINDS) inForce.push(kinds.find(({ value }) => value === String(orderType))!.label)

  const close = () => setOpen(false)
  // Only the fields of the confirmed section are passed, so an unconfirmed draft in the other one
  // is not sent.
  function ask(change: Partial<RecordQuery>) {
    close()
    list.ask(change)
  }

  async function pickDay({ field, title }: (typeof ends)[number]) {
    // Opens at the day already drafted, else at the matching end of the last month. Without an
    // answer the draft stays as it was.
    const day = await pickTime({ title, earliest: '1900-01-01', value: days[field] || lastMonth()[field] })
    if (day) setDays({ ...days, [field]: day })
  }
  // The draft becomes empty while the query gets the last month, so a later confirmation without
  // picking days lifts the limit rather than repeating this period.
  function resetDays() {
    setDays(noDays)
    ask(lastMonth())
  }
  function resetKind() {
    setKind(kinds[0].value)
    ask({ orderType: ALL_KINDS })
  }

  return (
    <FilterPanel
      found={<span>共 {list.totalCount ?? '--'} 条</span>}
      inForce={inForce}
      isOpen={isOpen}
      onOpen={() => setOpen(true)}
      onClose={close}
    >
      <div className="query-line">
        <FilterSection label="登记时间" onReset={resetDays} onConfirm={() => ask(days)}>
          <DayButtons
            from={{ text: days.bTime || ends[0].unchosen, pick: () => pickDay(ends[0]) }}
            to={{ text: days.eTime || ends[1].unchosen, pick: () => pickDay(ends[1]) }}
          />
        </FilterSection>
        <FilterSection label="单据类型" onReset={resetKind} onConfirm={() => ask({ orderType: Number(kind) })}>
          <ChoiceButtons aria-label="单据类型" options={kinds} value={kind} onChange={setKind} />
        </FilterSection>
      </div>
    </FilterPanel>
  )
}

interface SectionProps {
  label: string
  onReset(): void
  onConfirm(): void
  children: ReactNode
}

const FilterSection = ({ label, onReset, onConfirm, children }: SectionProps) => (
  <div role="group" aria-label={label}>
    <div className="filter-row">
      <div className="soft">{label}</div>
      {children}
    </div>
    <div className="page-buttons">
      <Button onClick={onReset}>重置</Button>
      <Button color="primary" onClick={onConfirm}>
        确定
      </Button>
    </div>
  </div>
)
