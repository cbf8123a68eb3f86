/**
 * The three-way merge of what two people have changed at the same time. `base` is what both began with, `mine` what it
 * has become here, and `theirs` what the server has by now. The outcome is theirs with what was changed here.
 */

export interface Versions<Value> {
  base: Value
  mine: Value
  theirs: Value
}

type Merge<Value> = (versions: Versions<Value>) => Value

export interface Parts<Fields> {
  /** Fields that hold a list, of which entries are added, removed and edited. Any other field is replaced. */
  lists?: { [Name in keyof Fields]?: Merge<Fields[Name]> }
  /** Fields that make sense only together, as a price and its discount: one that was changed brings the others along. */
  together?: (keyof Fields)[][]
}

export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

export function merge<Fields>(
  { base, mine, theirs }: Versions<Fields>,
  { lists = {}, together = [] }: Parts<Fields> = {},
): Fields {
  const isChanged = (name: keyof Fields) => !isSame(mine[name], base[name])
  const names = (Object.keys({ ...base, ...mine } as object) as (keyof Fields)[]).filter(isChanged)
  const brought = together.filter(group => group.some(isChanged)).flat()
  const merged = { ...theirs } as Fields
  for (const name of [...names, ...brought]) {
    const mergeField = lists[name] ?? (({ mine }) => mine)
    merged[name] = mergeField({ base: base[name], mine: mine[name], theirs: theirs[name] })
  }
  return merged
}

/**
 * Merges a list, whose entries are told apart by `keyOf`. One without a key is new; the server gives it one, and
 * `nameOf` tells then that it is the same.
 */
export const listOf =
  <Entry>(keyOf: (entry: Entry) => unknown = entry => entry, nameOf?: (entry: Entry) => unknown): Merge<Entry[]> =>
  ({ base, mine, theirs }) => {
    const isNew = (entry: Entry) => keyOf(entry) === undefined
    const named = nameOf ? [...base, ...mine].filter(isNew).map(nameOf) : []
    function isNamed(entry: Entry) {
      const place = named.indexOf(nameOf?.(entry))
      return place >= 0 && named.splice(place, 1)
    }
    const findIn = (entries: Entry[], entry: Entry) =>
      entries.find(other => keyOf(entry) !== undefined && keyOf(other) === keyOf(entry))
    const kept = theirs.flatMap(entry => {
      const [before, now] = [findIn(base, entry), findIn(mine, entry)]
      if (before === undefined) return now ?? (isNamed(entry) ? [] : entry)
      if (now === undefined) return []
      return typeof entry === 'object' ? merge({ base: before, mine: now, theirs: entry }) : entry
    })
    const isKnown = (entry: Entry) => [base, theirs].some(entries => findIn(entries, entry) !== undefined)
    return [...kept, ...mine.filter(entry => !isKnown(entry))]
  }
