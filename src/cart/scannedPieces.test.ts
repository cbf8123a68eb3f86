import { expect, test } from 'vitest'
import { scannedPieces } from './scannedPieces'

test('a barcode is a further piece each time, a label once, and what is read meanwhile is asked for next', async () => {
  const scans = scannedPieces()
  for (const code of ['690', '690', 'http://trace/1', 'http://trace/1']) scans.add('bottle', code)
  scans.add('box', '691')
  const asked: number[] = []
  await scans.ask('bottle', async pieces => {
    if (asked.push(pieces) > 1) return
    for (const code of ['http://trace/1', 'http://trace/2']) scans.add('bottle', code)
  })
  expect(asked).toEqual([3, 1])
})
