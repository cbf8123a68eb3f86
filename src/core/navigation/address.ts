/**
 * Moving between pages. A page is opened by its name and arguments and lives on these and the keys
 * alone. Each visit starts it anew, on the way back too: `useVisit` gives every visit its own key.
 */
import { useSyncExternalStore } from 'react'
import { topmostCloser } from '../input/keyboard'
import { kept } from '../keys'
import { forgetPending } from '../tell'
import { guid } from '../values/guid'
import { type Entry, entryAfter, entryBefore, placesBehind } from './trail'
import { beginVisit } from './visit'

type Arguments = Record<string, string | number | boolean | null | undefined>

/** What stands behind the "#" of the document's address: "/page?name=value". */
function pageAddress(page: string, args: Arguments = {}): string {
  const pairs = Object.entries(args)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
  return `/${page}${pairs.length ? '?' : ''}${pairs.join('&')}`
}

/** Reads "page", "/page.html?name=value" and the like, as menus, pushes and other systems write them. */
export function readAddress(address: string): { page: string; args: Record<string, string> } {
  const [path, ...query] = address.replace(/^#/, '').split('?')
  const args: Record<string, string> = {}
  for (const pair of query.join('&').split('&')) {
    const at = pair.indexOf('=')
    const value = decoded(pair.slice(at + 1))
    // Some write "null" for no value.
    if (at > 0 && value !== 'null') args[decoded(pair.slice(0, at))] = value
  }
  return { page: path.replace(/^[./]+/, '').replace(/\.html$/, ''), args }
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

const HOME = pageAddress('index')
const signedIn = () => kept.userId.get() || undefined

/** What is true of the whole history. It is stored with the entry on screen, where a reload finds it. */
interface Extent {
  /** The place where the shop was entered. What lies before it is another site's. */
  first: number
  /** The place of the oldest entry that the browser still holds. */
  oldest: number
  /** The places of pages whose record was deleted. */
  gone: number[]
}

function stored(): { entry: Entry; extent: Extent } | undefined {
  return history.state?.entry ? history.state : undefined
}

const shownAddress = () => location.hash.slice(1)

let extent: Extent = stored()?.extent ?? { first: history.length - 1, oldest: 0, gone: [] }
/** Of the page on screen. The browser stands elsewhere for a moment when its back key has only closed a panel. */
let entry: Entry = stored()?.entry ?? {
  id: guid(),
  place: history.length - 1,
  address: '',
  user: signedIn(),
  behind: [],
}
arriveAt({ ...entry, address: shownAddress() })

function standOn(next: Entry) {
  entry = next
  history.replaceState({ entry, extent }, '', entry.address ? `#${entry.address}` : undefined)
}

/** What a former user has opened leads home. */
function arriveAt(found: Entry) {
  const isOwn = !found.user || found.user === signedIn()
  standOn(isOwn ? found : { id: guid(), place: found.place, address: HOME, user: signedIn(), behind: [] })
}

/** After the browser has added an entry, for which it may have dropped its oldest. */
function countNewEntry(address: string) {
  const next = entryAfter(entry, address, signedIn())
  const gone = extent.gone.filter(place => place < next.place)
  extent = { ...extent, oldest: next.place - (history.length - 1), gone }
  standOn(next)
}

const here = () => readAddress(entry.address)

export const currentPage = () => here().page

/** The decoded text of an argument of this page, or null when it is absent or empty. */
export const getUrlParam = (name: string): string | null => here().args[name] || null
export const getSearchParams = (): Record<string, string> => here().args

/**
 * Names what the clerk is filling in, however he corrects it, over a side trip and a reload too: the run of the page's
 * flow, or else the page's entry in the history.
 */
export const formOnScreen = (): string => getUrlParam('run') ?? entry.id

const hasSession = () => Boolean(kept.token.get())
let beganInSession = hasSession()

/** Whether this visit began in a session. Without one the sign-in page stands in for every other. */
export const isOpenedInSession = () => beganInSession

const listeners = new Set<() => void>()
let visitKey = guid()
/** Where the shop is on its way back to; an address that `isGiven` replaces the one found there. */
let goal: { entry: Entry; isGiven: boolean } | undefined
/**
 * The back key has moved the browser, but was meant for a panel or for a question of the page. The browser is being
 * sent forward again.
 */
let isClosing = false
/** How the page on screen is left, where it has more to do than to go back. */
let leave: (() => unknown) | undefined

/** The device's back key does what the page's own way back does, until the returned function is called. */
export function leaveBy(way: () => unknown): () => void {
  leave = way
  return () => {
    if (leave === way) leave = undefined
  }
}

const backKeyDoes = () => topmostCloser() ?? leave

function startVisit() {
  // First, since a page that ends may ask whether it `isLeaving` of its own accord.
  beginVisit()
  goal = undefined
  document.body.classList.remove('leaving')
  isClosing = false
  forgetPending()
  beganInSession = hasSession()
  visitKey = guid()
  for (const listener of listeners) listener()
}

/** The browser has moved: at the shop's word, by the device's back key, or to an address from outside. */
function followBrowser() {
  const found = stored()?.entry
  if (!found) countNewEntry(shownAddress())
  else if (goal)
    arriveAt(
      found.place === goal.entry.place
        ? { ...found, address: goal.isGiven ? goal.entry.address : shownAddress() }
        : goal.entry,
    )
  else if (found.place < entry.place && (isClosing || backKeyDoes())) {
    // The back key only closes the panel, so the browser goes forward to this page again. A panel with an entry of its
    // own would have to take it out of the history again, while the panel's answer opens the next page.
    isClosing = true
    return history.forward()
  } else if (isClosing && found.place === entry.place) {
    isClosing = false
    return void backKeyDoes()?.()
  } else {
    arriveAt({ ...found, address: shownAddress() })
    if (extent.gone.includes(entry.place)) return travelTo(entry.place - 1)
  }
  startVisit()
}

window.addEventListener('popstate', followBrowser)
// A browser may bring a document back from memory, with a page as it was left.
window.addEventListener('pageshow', event => {
  if (!event.persisted) return
  arriveAt(entry)
  startVisit()
})

/** Opens a page on top of this one. */
export function open(page: string, args?: Arguments) {
  const address = pageAddress(page, args)
  history.pushState(null, '', `#${address}`)
  countNewEntry(address)
  startVisit()
}

/**
 * Opens a page in the place of this one. Where that page has opened this one, it is found there, and the device's back
 * key does not come upon it twice.
 */
export function replace(page: string, args?: Arguments): void {
  const address = pageAddress(page, args)
  const user = signedIn()
  const behind = user === entry.user ? entry.behind : []
  const opener = entry.place - 1
  if (behind[behind.length - 1] === address && !extent.gone.includes(opener) && !isLeaving()) travelTo(opener)
  else {
    standOn({ ...entry, address, user, behind })
    startVisit()
  }
}

/** Changes arguments of this page while it goes on: a reload and the way back find them. */
export function keepArguments(changed: Arguments) {
  standOn({ ...entry, address: pageAddress(currentPage(), { ...getSearchParams(), ...changed }) })
}

/** The way back takes a moment, in which the page still stands. */
export const isLeaving = () => goal !== undefined

/** Goes as far back as the browser can, and makes of the entry there the one that was meant. */
function travelTo(wanted: number, address = '') {
  let place = wanted
  while (extent.gone.includes(place)) place--
  if (place < extent.first) {
    const { page, args } = readAddress(address || HOME)
    return replace(page, args)
  }
  const meant = entryBefore(entry, place, HOME)
  const isGiven = address !== '' && place === wanted
  const own = { entry: isGiven ? { ...meant, address } : meant, isGiven }
  goal = own
  const steps = entry.place - Math.max(place, extent.oldest)
  extent = { ...extent, oldest: Math.min(extent.oldest, place) }
  function arrive() {
    if (goal !== own) return
    arriveAt(own.entry)
    startVisit()
  }
  if (steps <= 0) return arrive()
  // Whoever taps on at once means the page that he goes back to.
  document.body.classList.add('leaving')
  history.go(-steps)
  // A partner's site in a frame has entries of its own. The step back may have moved only that, and no event tells.
  if (document.querySelector('iframe')) setTimeout(arrive, 500)
}

/**
 * Goes back in the history; the page found there starts anew. A page that was opened directly has
 * nothing behind it and gives way to the home page. A second tap on the same page goes no further.
 */
export function back(steps = 1) {
  if (!isLeaving()) travelTo(entry.place - steps)
}

/** Where this page stands in the history. */
export const placeInHistory = (): number => entry.place

function travelBackTo(page: string, address?: string) {
  if (isLeaving()) return
  const places = placesBehind(entry, behind => readAddress(behind).page === page)
  // Home is where the shop began, and not a home page that was opened on the way.
  const wanted = page === 'index' ? places[0] : places.pop()
  if (wanted === undefined) replace(page)
  else travelTo(wanted, address)
}

/**
 * Goes back to the nearest page of this name, however many were opened since, and begins it anew. Without one behind,
 * this page gives way to it.
 */
export const returnTo = (page: string) => travelBackTo(page, pageAddress(page))

/** The same, but the page is found with the arguments that it had. */
export const backTo = (page: string) => travelBackTo(page)

const opener = () => entryBefore(entry, entry.place - 1, '')

/** Goes back where a page of this name has opened this one; otherwise this one gives way to it. */
export function backOrReplace(page: string) {
  if (readAddress(opener().address).page === page) back()
  else replace(page)
}

/**
 * Opens the page that a picker hands its choice to. Where that page has opened the picker, this goes back to it, and
 * the round trip adds no entry to the history.
 */
export function openOrReturn(page: string, args?: Arguments) {
  if (isLeaving()) return
  const { place, address } = opener()
  const { page: openerPage, args: left } = readAddress(address)
  // What was typed there belongs to its entry: `forms/useForm.ts`.
  if (openerPage === page) travelTo(place, pageAddress(page, { typed: left.typed, ...args }))
  else open(page, args)
}

/** A record was deleted: the way back passes over the pages that were opened with its id. */
export function forgetPagesOf(id: string) {
  const namesIt = (address: string) =>
    Object.entries(readAddress(address).args).some(([name, value]) => /id$/i.test(name) && value === String(id))
  extent = { ...extent, gone: [...extent.gone, ...placesBehind(entry, namesIt)] }
  standOn(entry)
}

/** Starts this page anew, with the same arguments. */
export const reload = startVisit

/** The page on screen, and a key that differs for each visit. */
export function useVisit(): { page: string; key: string } {
  const key = useSyncExternalStore(
    listener => {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },
    () => visitKey,
  )
  return { page: currentPage(), key }
}
