import type { DateSpan } from '../../core/periods'
import { toast } from '../../core/tell'
import { AddDays, dateText, now } from '../../core/time'
import './DateRange.css'
import { pickTime } from './pickTime'

/** Where lists begin: with the last 30 days. */
export const lastDays = (): DateSpan => ({ from: dateText(AddDays(now(), -30)), to: dateText(now()) })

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
    <div className="date-range number">
      <button type="button" aria-label="开始日期" onClick={() => choose('from')}>
        {value.from || '选择开始时间'}
      </button>
      <span>至</span>
      <button type="button" aria-label="结束日期" onClick={() => choose('to')}>
        {value.to || '选择结束时间'}
      </button>
    </div>
  )
}
