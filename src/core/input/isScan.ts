const SHORTEST_BARCODE = 8

/**
 * Whether a scanner has typed a run of keys that ends with the enter key. `gaps` are the milliseconds between them.
 * No hand types a number as long as a barcode at such a pace, or as evenly.
 */
export function isScan(gaps: number[]): boolean {
  // A hand is as quick now and then, but not three times running.
  if (gaps.length >= 3 && gaps.slice(-3).every(gap => gap < 30)) return true
  const pace = gaps.reduce((sum, gap) => sum + gap, 0) / gaps.length
  const unevenness = Math.max(...gaps) - Math.min(...gaps)
  return gaps.length >= SHORTEST_BARCODE && (pace < 70 || unevenness < pace / 4)
}
