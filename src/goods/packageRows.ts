/**
 * Stock comes with every package level of a goods as a row of its own. One level stands for the goods
 * in the list and offers the others.
 */
interface Level {
  id: string
  baseGoodsId: string
  packageLevel: number
}

export interface PackageChoice<Entry> {
  /** The levels of the goods in the same answer, rising; empty when there is only one. */
  morePackages: Entry[]
  /** The level that stands for the goods in the list. */
  show: boolean
}

/**
 * Tells each row of its other levels, as entries that `entryOf` makes, and shows every goods at its
 * smallest. Completes the rows of the answer themselves: copying ten thousand records takes longer
 * than reading them.
 */
export function groupPackages<Row extends Level, Entry extends { packageLevel: number }>(
  answer: Row[],
  entryOf: (row: Row) => Entry,
): (Row & PackageChoice<Entry>)[] {
  const levels = new Map<string, Entry[]>()
  for (const row of answer) {
    const known = levels.get(row.baseGoodsId)
    if (known) known.push(entryOf(row))
    else levels.set(row.baseGoodsId, [entryOf(row)])
  }
  for (const entries of levels.values()) entries.sort((a, b) => a.packageLevel - b.packageLevel)
  return answer.map(row => {
    const entries = levels.get(row.baseGoodsId)!
    return Object.assign(row, {
      morePackages: entries.length > 1 ? entries : [],
      show: row.packageLevel <= entries[0].packageLevel,
    })
  })
}

/** Shows another level of a goods, at its own place in the list or, when they trade places, where the shown one was. */
export function swapShown<Row extends { id: string; show: boolean }>(
  rows: Row[],
  shownId: string,
  chosenId: string,
  { tradePlaces = false } = {},
): Row[] {
  const shown = rows.findIndex(row => row.id === shownId)
  const chosen = rows.findIndex(row => row.id === chosenId)
  if (shown < 0 || chosen < 0 || shown === chosen) return rows
  const swapped = [...rows]
  swapped[tradePlaces ? chosen : shown] = { ...rows[shown], show: false }
  swapped[tradePlaces ? shown : chosen] = { ...rows[chosen], show: true }
  return swapped
}

export const shownRows = <Row extends { show: boolean }>(rows: Row[]): Row[] => rows.filter(row => row.show)
