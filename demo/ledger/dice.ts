import { refuse } from '../refuse'

export type Dice = ReturnType<typeof diceOf>

/** Chance that repeats itself: the same name gives the same throws. */
export function diceOf(name: string) {
  let state = [...name].reduce((hash, letter) => Math.imul(hash, 31) + letter.charCodeAt(0), 1)
  const next = () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0
    return state / 2 ** 32
  }
  /** A whole number, both ends included. */
  const between = (least: number, most: number) => least + Math.floor(next() * (most - least + 1))
  /** Different ones, and fewer where there are not so many. */
  const some = <Thing>(things: Thing[], count: number): Thing[] => {
    const rest = [...things]
    return things.slice(0, count).map(() => rest.splice(between(0, rest.length - 1), 1)[0])
  }
  return {
    between,
    some,
    one: <Thing>(things: Thing[]): Thing => some(things, 1)[0] ?? refuse('没有可选的记录'),
    chance: (share: number) => next() < share,
    /** Some time of the opening hours. */
    hour: () => 7 + next() * 11,
  }
}
