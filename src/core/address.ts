/**
 * Moving between pages. A page is opened by its name and arguments and lives on these and the keys
 * alone. Each visit starts it anew, on the way back too: `useVisit` gives every visit its own key.
 */
import { useSyncExternalStore } from 'react'
import { guid } from './guid'
import { forgetPending } from './tell'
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
    if (at > 0) args[decoded(pair.slice(0, at))] = decoded(pair.slice(at + 1))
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

const here = () => readAddress(location.hash)

export const currentPage = () => here().page

/** The decoded text of an argument of this page, or null when it is absent or empty. */
export const getUrlParam = (name: string): string | null => here().args[name] || null
export const getSearchParams = (): Record<string, string> => here().args

/** The place of the page last on screen. The browser's own count ends at 50, a shop's day does not. */
let lastPlace = history.length - 2

/** Each entry of the history holds its place: how many were opened before it. A new one follows the page that was left. */
function countEntry() {
  if (history.state === null) history.replaceState(lastPlace + 1, '')
  lastPlace = history.state
}
countEntry()

const listeners = new Set<() => void>()
let visitKey = guid()

function startVisit() {
  countEntry()
  beginVisit()
  forgetPending()
  visitKey = guid()
  for (const listener of listeners) listener()
}

window.addEventListener('popstate', startVisit)
// A browser may bring a document back from memory, with a page as it was left.
window.addEventListener('pageshow', event => event.persisted && startVisit())

/** Opens a page on top of this one. */
export function open(page: string, args?: Arguments) {
  history.pushState(null, '', `#${pageAddress(page, args)}`)
  startVisit()
}

/** Opens a page in the place of this one. */
export function replace(page: string, args?: Arguments) {
  history.replaceState(history.state, '', `#${pageAddress(page, args)}`)
  startVisit()
}

/** Changes arguments of this page while it goes on: a reload and the way back find them. */
export function keepArguments(changed: Arguments) {
  history.replaceState(history.state, '', `#${pageAddress(currentPage(), { ...getSearchParams(), ...changed })}`)
}

let visitLeft = ''

/** The way back takes a moment, in which the page still stands. */
export const isLeaving = () => visitLeft === visitKey

/**
 * Goes back in the history; the page found there starts anew. A page that was opened directly has
 * nothing behind it and gives way to the home page. A second tap on the same page goes no further.
 */
export function back(steps = 1) {
  if (isLeaving()) return
  visitLeft = visitKey
  if (history.state >= steps) history.go(-steps)
  else replace('index')
}

/** Where this page stands in the history. */
export const placeInHistory = (): number => history.state

/** Goes back to the place of a page, whatever was opened since; without such a place behind, the page gives way to it. */
export function returnTo(page: string, place = placeInHistory()) {
  if (place < placeInHistory()) back(placeInHistory() - place)
  else replace(page)
}

/** The same for a page that was opened with that place as its argument `place`. */
export const returnToOpener = (page: string) => returnTo(page, Number(getUrlParam('place') ?? placeInHistory()))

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
