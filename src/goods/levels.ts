/** Level-1 units in one unit of each level: 1, 20, 200 for bottles, boxes of 20 and cases of 10 boxes. */
export function baseCounts(conversions: number[]): number[] {
  let count = 1
  return conversions.map((conversion, i) => (count = i === 0 ? 1 : count * conversion))
}
