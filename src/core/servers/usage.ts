/** Usage events: what is opened and tapped, for the makers of the shop. */
import { erpDeviceSN } from '../host/device'
import { kept } from '../keys'
import { usageKey, usageUrl } from '../settings'
import { now, timeText } from '../values/time'
import { postQuietly } from './server'

export const Collectors = {
  /** Sends one event in the background. `path` is the page it belongs to. */
  async send(category: string, path: string, fields?: object) {
    const event = {
      platformCode: 'P_ERP_UI',
      userId: kept.userId.get(),
      storeId: kept.storeId.get(),
      deviceSN: erpDeviceSN,
      category,
      contentUrl: path,
      eventRequest: fields && JSON.stringify(fields),
      eventTime: timeText(now()),
    }
    const data = await encipher(JSON.stringify(event))
    if (data) postQuietly(`${usageUrl}/api/OnlineBurialpointLog/Add`, { data })
  },
}

/** AES-CBC, the initial vector before the text, in Base64. A page from an insecure address has no cipher and sends nothing. */
async function encipher(text: string): Promise<string | undefined> {
  if (!crypto.subtle) return undefined
  const bytes = (value: string) => new TextEncoder().encode(value)
  const iv = crypto.getRandomValues(new Uint8Array(16))
  const key = await crypto.subtle.importKey('raw', bytes(usageKey), 'AES-CBC', false, ['encrypt'])
  const enciphered = await crypto.subtle.encrypt({ name: 'AES-CBC', iv }, key, bytes(text))
  return btoa(String.fromCharCode(...iv, ...new Uint8Array(enciphered)))
}

let shown: { page: string; since: number } | undefined

/** Reports a page that opens, and how many seconds the one before it was on screen. */
export function reportPageView(page: string) {
  if (shown)
    Collectors.send('p_user_pageleave', shown.page, { StayTime: Math.round((Date.now() - shown.since) / 1000) })
  shown = { page, since: Date.now() }
  Collectors.send('p_user_pageview', page)
}
