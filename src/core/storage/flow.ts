/**
 * A flow is work over several pages: a sale, a purchase, a return. Its keys hold one run of it, while the history keeps
 * the pages of earlier runs too, and the back key reaches them at any time. `ui/InFlow.tsx` tells them apart.
 */
import { guid } from '../values/guid'
import { sessionEntry, text } from './keyForms'
import { sessionStore } from './storage'

export interface Flow {
  /** Names the run under way; it is the owner of the flow's drafts. */
  run(): string
  /** The run is over, done or given up, and the next one begins: the pages and drafts of this one are void. */
  end(): void
}

const PREFIX = 'flow:'

/** Of all flows that this session has begun. */
export const runsUnderWay = () =>
  sessionStore
    .names()
    .filter(name => name.startsWith(PREFIX))
    .map(name => sessionStore.getItem(name) ?? '')

export function flow(name: string): Flow {
  const kept = sessionEntry(PREFIX + name, text)
  const end = () => kept.set(guid().slice(0, 8))
  return {
    end,
    run() {
      if (!kept.get()) end()
      return kept.get() ?? ''
    },
  }
}
