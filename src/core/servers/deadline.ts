import { longRequestSeconds, requestSeconds } from '../settings'

/** No request waits for ever: one whose whole answer has not come by its deadline is broken off, and so is lost. */
export async function fetchInTime(address: string, request: RequestInit, isLong = false) {
  const deadline = new AbortController()
  const timer = setTimeout(() => deadline.abort(), (isLong ? longRequestSeconds : requestSeconds) * 1000)
  try {
    const response = await fetch(address, { ...request, signal: deadline.signal })
    return { ok: response.ok, status: response.status, text: await response.text() }
  } finally {
    clearTimeout(timer)
  }
}
