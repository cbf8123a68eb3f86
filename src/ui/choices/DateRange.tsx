import { toast } from '../../core/tell'
import type { DateSpan } from '../../core/values/periods'
import { AddDays, dateText, now } from '../../core/values/time'
import './DateRange.css'
import { pickTime } from './pickTime'

/** Where lists begin: with the last 30 days. */
export const lastDays = (): DateSpan => ({ from: dateText(AddDays(now(), -30)), to: dateText(now()) })

const endNames: Record<keyof DateSpan, string> = { from: '开始日期', to: '结束日期' }

interface Props {
  value: DateSpan
  /** Takes an accepted choice. Whether that asks the server again is the page's affair. */
  onChange(span: DateSpan): void
  /** The two days are not compared. */
  inAnyOrder?: boolean
  /** The first day that can be chosen. */
  earliest?: string
}

/** Two days up to today, the first not after the last. */
export function DateRange({ value, onChange, inAnyOrder = false, earliest }: Props) {
  async function choose(end: keyof DateSpan) {
    let chosen = value
    const day = await pickTime({
      title: endNames[end],
      value: value[end] || lastDays()[end],
      earliest,
      latest: dateText(now()),
      accept(day) {
        chosen = { ...value, [end]: day }
        const inOrder = inAnyOrder || chosen.from <= chosen.to
        if (!inOrder) toast('开始时间不能大于结束时间！')
        return inOrder
      },
    })
    if (day) onChange(chosen)
  }

  return (
    <DayButtons
      from={{ name: endNames.from, text: value.from || '选择开始时间', pick: () => choose('from') }}
      to={{ name: endNames.to, text: value.to || '选择结束时间', pick: () => choose('to') }}
    />
  )
}

interface DayButton {
  /** What it is called, where its text doesn't do. */
  name?: string
  text: string
  pick(): void
}

/** The two ends of a span alone, for who has rules of his own about the days. */
export const DayButtons = ({ from, to }: Record<keyof DateSpan, DayButton>) => (
  <div className="date-range">
    <button
      type="button"
      className="select number"
      aria-label={from.name && `${from.name} ${from.text}`}
      onClick={from.pick}
    >
      {from.text}
    </button>
    <span>至</span>
    <button type="button" className="select number" aria-label={to.name && `${to.name} ${to.text}`} onClick={to.pick}>
      {to.text}
    </button>
  </div>
)
