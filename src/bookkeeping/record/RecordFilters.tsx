import { Button, Dropdown } from 'antd-mobile'
import { useState } from 'react'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DayButtons } from '../../ui/choices/DateRange'
import { pickTime } from '../../ui/choices/pickTime'
import { useEscape } from '../../ui/useKeys'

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

const kinds = [
  { label: '全部', value: String(ALL_KINDS) },
  { label: '销售', value: '1' },
  { label: '进货', value: '13' },
]

const noDays = { bTime: '', eTime: '' }
const ends = [
  { field: 'bTime', unchosen: '选择开始时间', title: '选择开始日期' },
  { field: 'eTime', unchosen: '选择结束时间', title: '选择结束日期' },
] as const

const truncateString = (text: string, length: number) => (text.length > length ? `${text.slice(0, length)}...` : text)

/** Days and kind, each confirmed by itself. Confirming no days drops the limit; a reset goes back to the last month. */
export function RecordFilters({ ask }: { ask(change: Partial<RecordQuery>): void }) {
  const [opened, setOpened] = useState<string | null>(null)
  const [days, setDays] = useState(noDays)
  const [kind, setKind] = useState(kinds[0].value)
  const [titles, setTitles] = useState({ days: '', kind: '' })
  useEscape(() => setOpened(null), opened !== null)

  function apply(change: Partial<RecordQuery>, title: Partial<typeof titles>) {
    setTitles({ ...titles, ...title })
    setOpened(null)
    ask(change)
  }

  async function pickDay({ field, title }: (typeof ends)[number]) {
    const day = await pickTime({ title, earliest: '1900-01-01', value: days[field] || lastMonth()[field] })
    if (day) setDays({ ...days, [field]: day })
  }

  const confirmDays = () =>
    apply(days, { days: days.bTime || days.eTime ? truncateString(`${days.bTime}-${days.eTime}`, 10) : '' })
  function resetDays() {
    setDays(noDays)
    apply(lastMonth(), { days: '' })
  }

  const confirmKind = () =>
    apply({ orderType: Number(kind) }, { kind: kinds.find(({ value }) => value === kind)!.label })
  function resetKind() {
    setKind(kinds[0].value)
    apply({ orderType: ALL_KINDS }, { kind: '' })
  }

  return (
    <Dropdown activeKey={opened} onChange={setOpened} closeOnMaskClick={false}>
      <Dropdown.Item key="days" title={titles.days || '登记时间'} highlight={titles.days !== ''}>
        <div className="record-filter">
          <DayButtons
            from={{ text: days.bTime || ends[0].unchosen, pick: () => pickDay(ends[0]) }}
            to={{ text: days.eTime || ends[1].unchosen, pick: () => pickDay(ends[1]) }}
          />
          <Answers onReset={resetDays} onConfirm={confirmDays} />
        </div>
      </Dropdown.Item>
      <Dropdown.Item key="kind" title={titles.kind || '单据类型'} highlight={titles.kind !== ''}>
        <div className="record-filter">
          <ChoiceButtons options={kinds} value={kind} onChange={setKind} />
          <Answers onReset={resetKind} onConfirm={confirmKind} />
        </div>
      </Dropdown.Item>
    </Dropdown>
  )
}

const Answers = ({ onReset, onConfirm }: { onReset(): void; onConfirm(): void }) => (
  <div className="page-buttons">
    <Button onClick={onReset}>重置</Button>
    <Button color="primary" onClick={onConfirm}>
      确定
    </Button>
  </div>
)
