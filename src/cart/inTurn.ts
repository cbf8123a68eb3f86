import { visitSignal } from '../core/navigation/visit'

/** The goods that are being asked for, or wait for that, on the page of this visit. */
let queue = { visit: visitSignal(), goods: new Set<string | number>(), last: Promise.resolve() as Promise<unknown> }

/** A dialog lies over the picker, so a scan that finds nothing, or several goods, would be passed over unseen. */
export const isAsking = () => queue.visit === visitSignal() && queue.goods.size > 0

/**
 * One dialog at a time in a picker, however fast the scanner reads: `ask` waits until the goods before it are
 * answered, so it must read its cart only then. A goods that is scanned again meanwhile is asked for once.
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
