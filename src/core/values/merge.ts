/** How what one clerk has changed of a record comes together with what a colleague has stored meanwhile. */

export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** What was changed since a value was `shown`, laid over the `newest`. */
type Lay<Value> = (newest: Value, shown: Value, changed: Value) => Value

export interface Parts<Fields> {
  /** Fields that hold a list, of which entries are added, removed and edited. Any other field is replaced. */
  lists?: { [Name in keyof Fields]?: Lay<Fields[Name]> }
  /** Fields that make sense only together, as a price and its discount: one that was changed brings the others along. */
  together?: (keyof Fields)[][]
}

/** The newest record with the fields that were changed since it was `shown`. */
export function laidOver<Fields>(
  newest: Fields,
  shown: Fields,
  changed: Fields,
  { lists = {}, together = [] }: Parts<Fields> = {},
): Fields {
  const isChanged = (name: keyof Fields) => !isSame(changed[name], shown[name])
  const names = (Object.keys({ ...shown, ...changed } as object) as (keyof Fields)[]).filter(isChanged)
  const brought = together.filter(group => group.some(isChanged)).flat()
  const saved = { ...newest } as Fields
  for (const name of [...names, ...brought]) {
    const lay = lists[name] ?? ((_newest, _shown, changed) => changed)
    saved[name] = lay(newest[name], shown[name], changed[name])
  }
  return saved
}

/**
 * The same of a list, whose entries are told apart by `keyOf`. One without a key is new; the server gives it one, and
 * `nameOf` tells then that it is the same.
 */
export const listOf =
  <Entry>(keyOf: (entry: Entry) => unknown = entry => entry, nameOf?: (entry: Entry) => unknown): Lay<Entry[]> =>
  (newest, shown, changed) => {
    const isNew = (entry: Entry) => keyOf(entry) === undefined
    const named = nameOf ? [...shown, ...changed].filter(isNew).map(nameOf) : []
    function isNamed(entry: Entry) {
      const place = named.indexOf(nameOf?.(entry))
      return place >= 0 && named.splice(place, 1)
    }
    const findIn = (entries: Entry[], entry: Entry) =>
      entries.find(other => keyOf(entry) !== undefined && keyOf(other) === keyOf(entry))
    const kept = newest.flatMap(entry => {
      const [before, now] = [findIn(shown, entry), findIn(changed, entry)]
      if (before === undefined) return now ?? (isNamed(entry) ? [] : entry)
      if (now === undefined) return []
      return typeof entry === 'object' ? laidOver(entry, before, now) : entry
    })
    const isKnown = (entry: Entry) => [shown, newest].some(entries => findIn(entries, entry) !== undefined)
    return [...kept, ...changed.filter(entry => !isKnown(entry))]
  }
