/*
 * Each ask notes how many pieces it is handed, so the list of numbers shows which scans counted.
 */
import { expect, test } from 'vitest'
import { scannedPieces } from './scannedPieces'

test('a barcode is a further piece each time, a label once, and what is read meanwhile is asked for next', async () => {
  const scans = scannedPieces()
  for (const code of ['690', '690', 'http://trace/1', 'http://trace/1']) scans.add('bottle', code)
  scans.add('box', '691')
  const asked: number[] = []
  await scans.ask('bottle', async pieces => {
    // `push` returns the new length, so only the first round scans more; label 1 is still held,
    // label 2 makes the second round.
    if (asked.push(pieces) === 1) for (const code of ['http://trace/1', 'http://trace/2']) scans.add('bottle', code)
    return true
  })
  expect(asked).toEqual([3, 1])
})

test('a label counts again once its piece was put back, or its goods taken out', async () => {
  const scans = scannedPieces()
  const asked: number[] = []
  // False frees the label for the second round; true holds it, so the third asks with 0 pieces.
  for (const isTaken of [false, true, true]) {
    scans.add('bottle', 'http://trace/1')
    await scans.ask('bottle', async pieces => asked.push(pieces) > 0 && isTaken)
  }
  scans.forget(['box'])
  scans.add('bottle', 'http://trace/1')
  scans.forget(['bottle'])
  scans.add('bottle', 'http://trace/1')
  await scans.ask('bottle', async pieces => asked.push(pieces) > 0)
  expect(asked).toEqual([1, 1, 0, 1])
})
