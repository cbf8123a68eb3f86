import { useEffect, useState } from 'react'
import { kept } from '../../core/keys'
import { askServerTime, getSystemTime } from '../../core/servers/serverCalls'
import type { Entry } from '../../core/storage/keyForms'
import { toast } from '../../core/tell'
import { addSecond, now, readTime, timeText } from '../../core/values/time'
import { earliestDocumentTime } from './backdating'
import './Field.css'
import { pickTime } from '../choices/pickTime'
import { useBackInSight } from '../useBackInSight'

/** The first time that a document may have: a text, or reckoned from the server's clock. */
export type Since = string | ((serverTime: Date) => string)

/** As far back as the store may go, by the device's clock. */
const storeLimit = () =>
  earliestDocumentTime(now(), {
    regionIdStr: kept.regionIdStr.get(),
    isAccountServices: kept.isAccountServices.get(),
  })

/** The time of the document being written: the server's running clock, or the minute that the clerk chose. */
export class DocumentClock {
  private chosen?: string
  private started = now()
  private startedAt = performance.now()
  /** By how many seconds the server's clock is ahead of the device's; unknown until it has answered. */
  private ahead?: number
  /** Documents of one second are told apart by the milliseconds at which their page was opened. */
  private readonly milliseconds = this.started.getUTCMilliseconds()

  /** With `draft` a chosen minute outlasts a side trip. */
  constructor(private readonly draft?: Entry<string>) {
    this.chosen = draft?.get()
  }

  /** Sets the clock by the server's. */
  async synchronize(loading?: 'covered') {
    const time = readTime((await askServerTime(loading)) ?? '')
    if (time) this.ahead = (time.getTime() - now().getTime()) / 1000
    // A device that wakes is often not connected yet, but its own clock went on, as far behind as before.
    else if (this.ahead === undefined) toast('未能获取服务器时间，开单时间以本机为准')
    this.started = addSecond(now(), this.ahead ?? 0)
    this.startedAt = performance.now()
  }

  /** Forgets a chosen minute, for the next document of the same page, which waits for this. */
  restart() {
    this.chosen = undefined
    this.draft?.remove()
    return this.synchronize('covered')
  }

  /** "YYYY-MM-DD HH:mm:ss" */
  get text(): string {
    if (this.chosen) return this.chosen
    return timeText(addSecond(this.started, Math.floor((performance.now() - this.startedAt) / 1000)))
  }

  /** What an order carries as its `orderTime`. */
  get orderTime(): string {
    return `${this.text}.${this.milliseconds}`
  }

  /** The clerk chooses a minute from `since` up to now; the seconds are those of the tap. */
  async pickDocumentTimeWithinLimit(since: Since = storeLimit) {
    const seconds = timeText(now()).slice(-2)
    const latest = (await getSystemTime()).slice(0, -3)
    const isText = typeof since === 'string'
    const earliest = isText ? since : since(readTime(latest)!)
    const minute = await pickTime({
      to: 'minute',
      title: '选择时间',
      value: latest,
      earliest: [earliest, latest].sort()[0],
      latest,
    })
    if (!minute) return
    // With these seconds the time may lie before `since`, in its very minute. Then `since` counts.
    this.chosen = [`${minute}:${seconds}`, isText ? since.slice(0, 19) : ''].sort()[1]
    this.draft?.set(this.chosen)
  }
}

export function useDocumentClock(draft?: Entry<string>): DocumentClock {
  const [clock] = useState(() => new DocumentClock(draft))
  useEffect(() => {
    clock.synchronize()
  }, [clock])
  return clock
}

/** Shows the clock and lets the clerk choose another time. Only this field is drawn each second. */
export function DocumentTime({ clock, since }: { clock: DocumentClock; since?: Since }) {
  const [, tick] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => tick(count => count + 1), 1000)
    return () => clearInterval(timer)
  }, [])
  // While the device sleeps no time is counted, and the page may lie open overnight.
  useBackInSight(() => clock.synchronize())
  return (
    <button
      type="button"
      className="select number"
      onClick={() => clock.pickDocumentTimeWithinLimit(since).then(() => tick(count => count + 1))}
    >
      {clock.text}
    </button>
  )
}
