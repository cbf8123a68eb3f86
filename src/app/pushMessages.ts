/** What the host hands on: the device's push token, or a message that arrived or was tapped. */
export type PushEvent =
  | { type: 'token'; token: string; vendor: string }
  | { type: 'message'; action: string; messageId: string; vendor?: string; message: PushMessage | string }

export interface PushMessage {
  /** "1" opens a page, "2" the browser, "3" a web view, "4" a mini-program. */
  type: string
  url: string
  /** Of the mini-program. */
  appId?: string
  originalId?: string
}

/** The host may write an event, or the message inside it, as JSON text. */
export function parsed<Value>(value: Value | string): Value | undefined {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(value)
  } catch {
    return undefined
  }
}

interface OpenedPush {
  key: string
  time: number
}

const DAY = 86_400_000

/** The opened messages with this one among them, or undefined when it was opened before. A day later and behind fifty others it is forgotten. */
export function withOpened(opened: OpenedPush[], key: string, time: number): OpenedPush[] | undefined {
  const recent = opened.filter(other => time - other.time < DAY)
  if (recent.some(other => other.key === key)) return undefined
  return [...recent, { key, time }].slice(-50)
}
