/**
 * A browser may show the shop in several tabs. They share the persistent store, and a duplicated one begins with a copy
 * of the session's store too, with a cart that the first still sells. So a tab asks the others what they have in hand.
 */
import { host } from './host/host'
import { runsUnderWay } from './storage/flow'
import { clearSession } from './storage/keyForms'

/** Milliseconds. A tab that lives answers at once, behind others too, if it is not busy. */
const ANSWERS_WITHIN = 500

/** What is at work here, by its id. The runs of this session's flows are too. */
const inHand = new Set<string>()

type Said = { asked: string } | { found: string }

/** A host has no tabs, and not every one that opens the shop from a folder has a channel. */
function openChannel() {
  if (host()) return undefined
  try {
    return new BroadcastChannel('tabs')
  } catch {
    return undefined
  }
}

const tabs = openChannel()

/** The other tabs hear of it until it is put down by what this answers. */
export function takeInHand(id: string): () => void {
  inHand.add(id)
  return () => inHand.delete(id)
}

export const isInOtherTab = (id: string) =>
  new Promise<boolean>(resolve => {
    if (!tabs) return resolve(false)
    const hear = ({ data }: MessageEvent<Said>) => 'found' in data && data.found === id && settle(true)
    function settle(isFound: boolean) {
      tabs?.removeEventListener('message', hear)
      resolve(isFound)
    }
    tabs?.addEventListener('message', hear)
    tabs?.postMessage({ asked: id } satisfies Said)
    setTimeout(settle, ANSWERS_WITHIN, false)
  })

/** Whether this tab was reloaded, and so goes on with its own session. A tab that was duplicated was not. */
const isReloaded = () =>
  performance.getEntriesByType('navigation').some(entry => (entry as PerformanceNavigationTiming).type === 'reload')

/**
 * Keeps two tabs from selling the same cart. One that was duplicated begins with an empty session, and one whose user
 * has changed in another tab starts anew. This runs before anything is drawn: a checkout goes on at once with whatever
 * payment it finds.
 */
export async function keepSessionsApart() {
  /** What another tab has removed, before somebody signs in there. */
  const removed = new Map<string, string>()
  window.addEventListener('storage', ({ key, oldValue, newValue }) => {
    if (key !== 'userId' && key !== 'storeId') return
    const former = oldValue ?? removed.get(key)
    if (former && newValue && former !== newValue) startAnew()
    else if (former && !newValue) removed.set(key, former)
  })
  const copies = isReloaded() ? [] : await Promise.all(runsUnderWay().map(isInOtherTab))
  if (copies.includes(true)) clearSession()
  tabs?.addEventListener('message', ({ data }: MessageEvent<Said>) => {
    if ('asked' in data && (inHand.has(data.asked) || runsUnderWay().includes(data.asked)))
      tabs?.postMessage({ found: data.asked } satisfies Said)
  })
}

/** The page stands until the reload, and may write until then. */
function startAnew() {
  window.addEventListener('pagehide', clearSession)
  location.reload()
}
