import { expect, test } from 'vitest'

const files = import.meta.glob<Record<string, object>>('../*/keys.ts', { eager: true })

/** Each flow that picks a crop keeps it under these, in a shape of its own. */
const shared = ['cropName', 'growStage', 'pestName']

test('no key is declared twice', () => {
  const names = Object.values(files).flatMap(file => Object.values(file).flatMap(Object.keys))
  expect(names).toContain('token')
  expect(names.filter((name, index) => names.indexOf(name) !== index && !shared.includes(name))).toEqual([])
})
