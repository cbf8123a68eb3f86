/*
 * Checks isScan against runs of gaps in milliseconds, true for a scanner's pace and false for a
 * hand's.
 */
import { expect, test } from 'vitest'
import { isScan } from './isScan'

/**
 * Makes `keys` gaps, alternately below and above `gap`, so they spread by twice the jitter: 13,
 * 60, 20 gives 40 to 80.
 */
const evenly = (keys: number, gap: number, jitter = 0) =>
  Array.from({ length: keys }, (_, key) => gap + (key % 2 ? jitter : -jitter))

// At 100 ms only evenness tells: a spread of 16 is under a quarter of the pace.
test.each<[typed: string, gaps: number[], isScanned: boolean]>([
  ['a short code at a quick scanner', evenly(4, 2), true],
  ['a quick scanner that hesitates once', [4, 4, 90, 4, 4, 4], true],
  ['a barcode at 35 ms', evenly(13, 35, 8), true],
  ['a barcode at 60 ms, told by a busy wireless receiver', evenly(13, 60, 20), true],
  ['a barcode at 100 ms', evenly(13, 100, 8), true],
  ['the shortest barcode at 50 ms', evenly(8, 50, 4), true],
  ['an amount in haste', [70, 55, 80, 60], false],
  ['an amount, two of its keys at once', [90, 12, 15, 80], false],
  ['an amount at an even pace', evenly(6, 90, 5), false],
  ['a phone number in haste', [85, 70, 110, 65, 90, 115, 75, 100, 60, 95, 118], false],
  ['the enter key alone', [], false],
])('%s', (_, gaps, isScanned) => expect(isScan(gaps)).toBe(isScanned))
