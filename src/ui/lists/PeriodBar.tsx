import { type ReactNode, useState } from 'react'
import { toast } from '../../core/tell'
import {
  type DateSpan,
  namedPeriod,
  type Period,
  type PeriodName,
  periodNames,
  pickedPeriod,
} from '../../core/values/periods'
import { now } from '../../core/values/time'
import { ChoiceButtons } from '../choices/ChoiceButtons'
import { DayButtons } from '../choices/DateRange'
import { asOptions } from '../choices/options'
import { pickTime } from '../choices/pickTime'
import { useNewDay } from '../useNewDay'
import { FilterPanel } from './FilterPanel'

interface Props {
  period: Period
  /** A choice counts at once, and closes the panel. */
  onChange(period: Period): void
  /** What else narrows the list: a further row of the panel, and what the bar says of it. */
  more?: { row: ReactNode; inForce?: string }
  /** Stands first in the bar: what was found. */
  children?: ReactNode
}

/** The line above a list that names its period, and opens the panel with the usual ones and two days of one's own. */
export function PeriodBar({ period, onChange, more, children }: Props) {
  const [isOpen, setOpen] = useState(false)
  const [days, setDays] = useState<Partial<DateSpan>>({})
  const close = () => setOpen(false)

  const isNamed = (label: string): label is PeriodName => periodNames.some(name => name === label)
  useNewDay(() => isNamed(period.label) && onChange(namedPeriod(period.label, now())))

  function chooseNamed(name: string) {
    setDays({})
    close()
    onChange(namedPeriod(name as PeriodName, now()))
  }

  async function pickFirst() {
    const from = await pickTime({ title: '开始时间', value: days.from })
    if (from) setDays({ from })
  }

  async function pickLast() {
    const { from } = days
    if (!from) return toast('请先选择开始时间')
    const to = await pickTime({ title: '结束时间', value: days.to ?? from, earliest: from })
    if (!to) return
    setDays({ from, to })
    close()
    onChange(pickedPeriod({ from, to }))
  }

  return (
    <FilterPanel
      found={children}
      inForce={[period.label, more?.inForce].filter(text => text !== undefined)}
      isOpen={isOpen}
      onOpen={() => setOpen(true)}
      onClose={close}
    >
      <div className="filter-rows">
        <div className="filter-row wide">
          <div className="soft">常用时间段：</div>
          <ChoiceButtons
            aria-label="常用时间段"
            options={asOptions(periodNames)}
            value={period.label}
            onChange={chooseNamed}
          />
        </div>
        <div className="filter-row wide">
          <div className="soft">自定义时间段：</div>
          <DayButtons
            from={{ text: days.from ?? '开始时间', pick: pickFirst }}
            to={{ text: days.to ?? '结束时间', pick: pickLast }}
          />
        </div>
        {more?.row}
      </div>
    </FilterPanel>
  )
}
