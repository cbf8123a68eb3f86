/**
 * Collecting by payment code, where the charge comes first and its record afterwards:
 *
 *   checking → cleared → scanning → checking → charging → waiting → booking
 *
 * The table says what may happen in which phase and what follows; anything else changes nothing. It is about
 * the form on screen. A charge outlives that (`charges.ts`), and one that is paid when no form waits for it
 * is booked beside the table. The work of each phase is done in `collector.ts`.
 */
import type { ScanWay } from '../codePayment'
import type { Charge, Wish } from './records'

/** A wish, and what its page does once it is paid and booked. */
export interface Errand {
  wish: Wish
  onBooked(): void
}

export interface OnlineErrand extends Errand {
  way: ScanWay
}

export type Collection =
  /** No form has asked for money, or it was changed since. */
  | { phase: 'idle' }
  /** The form stands as it was confirmed. No code is charged, but a late payment still ends it. */
  | { phase: 'resting'; errand: Errand }
  /** Before money is taken, in cash too, earlier charges are asked for. With a `scan`, that is charged then. */
  | { phase: 'checking'; errand: Errand; scan?: { errand: OnlineErrand; code: string } }
  /** None of them has paid for this wish. */
  | { phase: 'cleared'; errand: Errand }
  /** The clerk is asked to scan, or the scanner is open. One code ends it. */
  | { phase: 'scanning'; errand: OnlineErrand }
  | { phase: 'charging'; errand: OnlineErrand; code: string }
  | { phase: 'waiting'; errand: OnlineErrand; charge: Charge }
  /** Its time is over. The notice stays until it is read, and offers no scan. */
  | { phase: 'overdue'; errand: Errand }
  | { phase: 'declined'; errand: Errand }
  | { phase: 'booking'; errand: Errand; charge: Charge }

export type CollectionEvent =
  | { type: 'confirmed'; errand: Errand }
  | { type: 'scanWanted'; errand: OnlineErrand }
  /** The form was changed or closed. */
  | { type: 'withdrawn' }
  | { type: 'cleared' }
  /** The clerk says that this paid charge, from another filling of the form, is the one he means. */
  | { type: 'meant'; charge: Charge }
  | { type: 'codeScanned'; code: string }
  | { type: 'charged'; charge: Charge }
  /** How the asking for a charge has ended, be it this form's or not. */
  | { type: 'paid'; charge: Charge }
  | { type: 'failed'; charge: Charge }
  | { type: 'ranOut'; charge: Charge }
  | { type: 'rescanWanted' }
  | { type: 'booked' }
  /** The phase has come to nothing: the clerk has cancelled, or a request has failed and he was told. */
  | { type: 'stopped' }

export type Phase = Collection['phase']
export type In<P extends Phase> = Extract<Collection, { phase: P }>
type On<T extends CollectionEvent['type']> = Extract<CollectionEvent, { type: T }>
type Table = { [P in Phase]: { [T in CollectionEvent['type']]?: (now: In<P>, event: On<T>) => Collection } }

export const isFor = (charge: Charge, wish: Wish) => charge.formId === wish.formId && charge.matter === wish.matter

const idle = (): Collection => ({ phase: 'idle' })
const rest = ({ errand }: { errand: Errand }): Collection => ({ phase: 'resting', errand })

/**
 * A charge was paid. If it was made for this filling of the form, that is booked. If it only has the same payer and
 * amount, the form stops before it takes money again: this may be the very payment that the clerk is waiting for.
 */
function paid(now: Exclude<Collection, In<'idle'>>, { charge }: On<'paid'>): Collection {
  const { errand, phase } = now
  if (isFor(charge, errand.wish)) return { phase: 'booking', errand, charge }
  const mayTakeMore = phase === 'checking' || phase === 'cleared' || phase === 'scanning'
  return mayTakeMore && charge.matter === errand.wish.matter ? rest(now) : now
}

/** The form is the clerk's. */
const open = {
  confirmed: (_: Collection, { errand }: On<'confirmed'>): Collection => ({ phase: 'checking', errand }),
  withdrawn: idle,
  paid,
}

const endsWait =
  (phase: 'declined' | 'overdue') =>
  (now: In<'waiting'>, { charge }: { charge: Charge }): Collection =>
    charge.id === now.charge.id ? { phase, errand: now.errand } : now

const table: Table = {
  idle: { confirmed: open.confirmed },
  resting: open,
  checking: {
    cleared: ({ errand, scan }) => (scan ? { phase: 'charging', ...scan } : { phase: 'cleared', errand }),
    meant: ({ errand }, { charge }) => ({ phase: 'booking', errand, charge }),
    paid,
    stopped: rest,
    withdrawn: idle,
  },
  cleared: {
    ...open,
    scanWanted: (_, { errand }) => ({ phase: 'scanning', errand }),
  },
  scanning: {
    ...open,
    codeScanned: ({ errand }, { code }) => ({ phase: 'checking', errand, scan: { errand, code } }),
    stopped: rest,
  },
  charging: {
    charged: ({ errand }, { charge }) => ({ phase: 'waiting', errand, charge }),
    paid,
    stopped: rest,
    withdrawn: idle,
  },
  waiting: {
    ...open,
    failed: endsWait('declined'),
    ranOut: endsWait('overdue'),
    rescanWanted: ({ errand }) => ({ phase: 'scanning', errand }),
  },
  overdue: { ...open, stopped: rest },
  declined: { stopped: rest },
  booking: { booked: idle, stopped: rest },
}

export function nextCollection(now: Collection, event: CollectionEvent): Collection {
  const step = table[now.phase][event.type] as ((now: Collection, event: CollectionEvent) => Collection) | undefined
  return step ? step(now, event) : now
}
