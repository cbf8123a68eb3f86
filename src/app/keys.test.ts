/*
 * Loads the key tables to compare their names, and scans the other sources as raw text for
 * declarations outside them.
 */
import { expect, test } from 'vitest'

const files = import.meta.glob<Record<string, object>>('../**/keys.ts', { eager: true })

test('no key is declared twice', () => {
  // An exported function has no own keys, so it adds no name.
  const declared = Object.values(files).flatMap(Object.values)
  const names = declared.filter(keys => !('run' in keys)).flatMap(Object.keys)
  // Fails if the glob finds nothing; an empty list would hold no doubles.
  expect(names).toContain('token')
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
})

const sources = import.meta.glob<string>(['../**/*.{ts,tsx}', '!../**/keys.ts', '!../**/*.test.ts'], {
  eager: true,
  query: '?raw',
  import: 'default',
})

test('no key of a fixed name is declared outside a keys.ts, where its twin would not be seen', () => {
  const declaration = /\b(?:persistent|perSession|perUser|drafts)\(\{|\b(?:session|kept)Entry\(\s*'/
  // The path stands in an array because its dots would otherwise be read as nesting.
  expect(sources).toHaveProperty(['../core/storage/flow.ts'])
  expect(Object.keys(sources).filter(path => declaration.test(sources[path]))).toEqual([])
})
