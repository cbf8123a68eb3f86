import { visitSignal } from '../core/navigation/visit'

/** The goods that are being asked for, or wait for that, on the page of this visit. */
let queue = { visit: visitSignal(), goods: new Set<string | number>(), last: Promise.resolve() as Promise<unknown> }

/**
 * Whether the clerk is being asked for a goods. That dialog hides the picker, and with it whatever a further scan finds
 * there.
 */
export const isAsking = () => queue.visit === visitSignal() && queue.goods.size > 0

/**
 * Asks for one goods after another: a scanner reads faster than a clerk answers, and the dialogs would lie over each
 * other. `ask` begins once the goods before it are answered, so it must read the cart only then. A goods that is
 * scanned again while it waits is asked for once.
 */
export async function inTurn(goods: string | number, ask: () => unknown): Promise<void> {
  if (queue.visit !== visitSignal()) queue = { visit: visitSignal(), goods: new Set(), last: Promise.resolve() }
  const waiting = queue.goods
  if (waiting.has(goods)) return
  waiting.add(goods)
  const turn = queue.last.then(ask).finally(() => waiting.delete(goods))
  // Its failure is its caller's, and holds up nobody.
  queue.last = turn.catch(() => {})
  await turn
}
