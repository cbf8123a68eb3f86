/**
 * Plays the native host in a browser. The demo server adds this script to the document before the
 * shop's own; the cookie `demoDevice` says which device it is, and a newcomer has a phone.
 */
import type { Device } from '../../src/core/host/host'
import { createHost, type Kept } from './bridge'
import { showPanel } from './panel'

const KEPT = 'demoHostKept'
const device = (/(?:^|;\s*)demoDevice=(\w+)/.exec(document.cookie)?.[1] ?? 'phone') as Device

/** The host has no store of its own here: what it keeps is laid into the page's store only while no page runs. */
const kept: Kept = { shortcuts: [], ...JSON.parse(localStorage.getItem(KEPT) ?? '{}') }
localStorage.removeItem(KEPT)
window.addEventListener('pagehide', () => localStorage.setItem(KEPT, JSON.stringify(kept)))
window.addEventListener('pageshow', () => localStorage.removeItem(KEPT))

let redraw = () => {}
const { host, bridge, cardReader } = createHost(device, kept, () => redraw())
window.demoHost = host
if (bridge) window.VideZu = bridge
if (cardReader) window.AndroidIDCardFunction = cardReader

// The project's scenarios play the world by `window.demoHost`, and keep the page free by this cookie.
if (!/(?:^|;\s*)demoPanel=none/.test(document.cookie))
  document.addEventListener('DOMContentLoaded', () => {
    redraw = showPanel(host)
  })
