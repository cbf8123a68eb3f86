import { Button, DatePickerView } from 'antd-mobile'
import { useRef, useState } from 'react'
import { Panel } from '../../core/Panel'
import { Format, now, readTime, timeText } from '../../core/values/time'
import { askOver } from '../overlay'

const patterns = { month: 'yyyy-MM', day: 'yyyy-MM-dd', minute: 'yyyy-MM-dd HH:mm' }
const units: Record<string, string> = { year: '年', month: '月', day: '日', hour: '时', minute: '分' }

interface TimeChoice {
  /** Where the wheels stand at first. This and the limits are texts such as "2026-03-01 08:30"; parts may be missing at the end. */
  value?: string
  earliest?: string
  latest?: string
  /** How fine the choice is; its text is "2026-03", "2026-03-01" or "2026-03-01 08:30". */
  to?: keyof typeof patterns
  /** Says which time it is: the wheels may cover the field. */
  title: string
  /** Refuses a choice by telling why and answering false; the wheels then stay open. */
  accept?(chosen: string): boolean
}

/** Lets the user choose a day, a month or a minute; undefined when nothing was chosen. */
export const pickTime = (choice: TimeChoice): Promise<string | undefined> =>
  askOver<string>(answer => <Wheels choice={choice} answer={answer} />)

function Wheels({ choice, answer }: { choice: TimeChoice; answer(chosen?: string): void }) {
  const { to = 'day', title, accept } = choice
  const [earliest, latest] = [onWheels(choice.earliest) ?? new Date(2000, 0, 1), onWheels(choice.latest)]
  const [time, turn] = useState(() => onWheels(choice.value) ?? onWheels(timeText(now()))!)
  function confirm() {
    // Between the limits, where the wheels stand.
    const within = Math.min(Math.max(time.getTime(), earliest.getTime()), latest?.getTime() ?? Infinity)
    const chosen = fromWheels(new Date(within), patterns[to])
    if (!accept || accept(chosen)) answer(chosen)
  }
  const rolled = useRef(0)
  /** One notch of the mouse, or as much on a touchpad, is one step. */
  function follow(pointed: Element, pixels: number) {
    rolled.current += pixels
    if (Math.abs(rolled.current) < 50) return
    const chosen = pointed.closest('.adm-picker-view-column')?.querySelector('[data-selected=true]')
    const next = rolled.current > 0 ? chosen?.nextElementSibling : chosen?.previousElementSibling
    if (next instanceof HTMLElement) next.click()
    rolled.current = 0
  }
  return (
    <Panel name={title} onLeave={() => answer()}>
      <h2>{title}</h2>
      <div onWheel={event => follow(event.target as Element, event.deltaY)}>
        <DatePickerView
          precision={to}
          renderLabel={(wheel, value) => `${value}${units[wheel]}`}
          value={time}
          min={earliest}
          max={latest}
          onChange={turn}
        />
      </div>
      <div className="page-buttons">
        <Button onClick={() => answer()}>取消</Button>
        <Button color="primary" onClick={confirm}>
          确定
        </Button>
      </div>
    </Panel>
  )
}

/** The wheels think in the device's own time zone; the digits stay the same. */
function onWheels(text = ''): Date | undefined {
  const time = readTime(/^\d{4}-\d{1,2}$/.test(text) ? `${text}-01` : text)
  return (
    time &&
    new Date(time.getUTCFullYear(), time.getUTCMonth(), time.getUTCDate(), time.getUTCHours(), time.getUTCMinutes())
  )
}

const fromWheels = (date: Date, pattern: string) =>
  Format(
    new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate(), date.getHours(), date.getMinutes())),
    pattern,
  )
