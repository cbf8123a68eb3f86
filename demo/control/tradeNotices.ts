import type { World } from '../ledger/world'

/** How long a trade notice waits for its review. */
export function noticeReview(world: World, { seconds }: { seconds: number }) {
  world.noticeReview.seconds = seconds
}
