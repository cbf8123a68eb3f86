import { expect, test } from 'vitest'

const files = import.meta.glob<Record<string, object>>('../**/keys.ts', { eager: true })

test('no key is declared twice', () => {
  const names = Object.values(files).flatMap(file => Object.values(file).flatMap(Object.keys))
  expect(names).toContain('token')
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
})
