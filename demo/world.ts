/** Makes a world of all the subjects in `ledger/`. */
import { AddDays, addSecond, dateText, now, readTime, timeText } from '../src/core/values/time'
import { diceOf } from './ledger/dice'
import { type Founding, PAST_DAYS, type Past, type Seed, type World } from './ledger/world'
import { Refusal } from './refuse'

const subjects = Object.entries(
  import.meta.glob<{ seed?: Seed; founding?: Founding; past?: Past }>(['./ledger/*.ts', '!**/*.test.ts'], {
    eager: true,
  }),
)

/** A shop that has not traded yet. */
export function createWorld(): World {
  let lastId = 100_000
  const world = { newId: (prefix = '') => `${prefix}${++lastId}`, now: () => timeText(now()) } as World
  world.sent = []
  const seeds = subjects.flatMap(([, { seed = {} }]) => Object.entries(seed))
  // Records are made when they are first read, so a seed may lean on any other, whatever the order of the files.
  for (const [name, make] of seeds) {
    if (name in world) throw new Error(`two subjects seed ${name}`)
    const get = () => {
      const value = make(world)
      Object.defineProperty(world, name, { value, writable: true, enumerable: true })
      return value
    }
    Object.defineProperty(world, name, { get, configurable: true })
  }
  for (const [name] of seeds) Reflect.get(world, name)
  for (const [, { founding }] of subjects) founding?.(world)
  return world
}

/** Books ninety days of trade, today included, in the order in which they happened. */
export function bookPast(world: World): World {
  const clock = world.now
  const present = readTime(clock())!
  const pasts = subjects.flatMap(([file, { past }]) => (past ? [{ past, dice: diceOf(file) }] : []))
  for (let daysAgo = PAST_DAYS - 1; daysAgo >= 0; daysAgo--) {
    const midnight = readTime(dateText(AddDays(present, -daysAgo)))!
    // Today's trade is pressed into the hours that have gone by.
    const secondsAnHour = Math.min(3600, (present.getTime() - midnight.getTime()) / 1000 / 18)
    const setClock = (hour: number) => {
      world.now = () => timeText(addSecond(midnight, hour * secondsAnHour))
    }
    const events: { hour: number; happen: () => unknown }[] = []
    setClock(7)
    for (const { past, dice } of pasts)
      past(world, { daysAgo, dice, at: (hour, happen) => events.push({ hour, happen }) })
    for (const { hour, happen } of events.sort((a, b) => a.hour - b.hour)) {
      setClock(hour)
      try {
        happen()
      } catch (reason) {
        if (!(reason instanceof Refusal)) throw reason
      }
    }
  }
  world.now = clock
  return world
}
