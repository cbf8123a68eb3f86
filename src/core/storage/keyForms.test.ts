/*
 * Feeds damaged or foreign stored text to the key forms and checks what still reads, with no store
 * involved.
 */
import { expect, test } from 'vitest'
import { chosenLines, list, onLostLines, record } from './keyForms'

interface Line {
  id: string
  count: number
}

test('a stored list loses the lines that lack what it needs, and keeps the others', () => {
  // A count of 0 is a value; only null or undefined counts as lacking.
  const stored = [null, 7, { id: 'a', count: 0 }, { id: 'b', count: null }, { name: 'foreign' }]
  expect(list<Line>('id', 'count').read(JSON.stringify(stored))).toEqual([{ id: 'a', count: 0 }])
})

test.each(['null', '[]', '"id"', '{"name":"foreign"}', '{"id":'])('the stored record %s reads as absent', stored => {
  expect(record<Line>('id').read(stored)).toBeUndefined()
})

test('chosen lines that are left out are told of, once', () => {
  const told: number[] = []
  onLostLines(count => told.push(count))
  const { read } = chosenLines<Line>('id')
  // The second text loses one line; the third is identical to it, so nothing more is told.
  for (const stored of ['[{"id":"a"}]', '[{"id":"a"},{"id":null}]', '[{"id":"a"},{"id":null}]']) read(stored)
  expect(told).toEqual([1])
})
