/**
 * The ledger beneath the demo servers: what the shop owns, owes and has done. Every server reads and books here, so a
 * sale, its return, the stock list and the reports agree.
 *
 * Each file beside this one is a subject, and is found by itself. It adds its records to `World`, exports their `seed`,
 * its rules as functions of the world, and perhaps its `past`. `stockTakings.ts` is a short one with all of these.
 */
import type { Dice } from './dice'

export interface World {
  newId(prefix?: string): string
  /** "YYYY-MM-DD HH:mm:ss". While the past is booked, it is the time of what happens. */
  now(): string
  /** Usage events, text messages and whatever else the shop sent out, for a look in tests. */
  sent: { to: string; body: Record<string, unknown> }[]
}

/** How a subject's records begin, made anew for each world. They may read the records of other subjects. */
export type Seed = { [Name in keyof World]?: (world: World) => World[Name] }

/** Called once all seeds are there, by a subject that adds to the records of others. */
export type Founding = (world: World) => void

/** Called for each of the last ninety days: says what happens on it. */
export type Past = (world: World, day: Day) => void

export interface Day {
  /** 89 on the first day, 0 today. */
  daysAgo: number
  /** The subject's own, with the same throws in every world. */
  dice: Dice
  /** Does something at an hour from 7 to 18, in turn with all other subjects. What the ledger refuses did not happen. */
  at(hour: number, happen: () => unknown): void
}

export const PAST_DAYS = 90
