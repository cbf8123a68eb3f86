import { expect, test } from 'vitest'

const files = import.meta.glob<Record<string, object>>('../**/keys.ts', { eager: true })

test('no key is declared twice', () => {
  const declared = Object.values(files).flatMap(Object.values)
  const names = declared.filter(keys => !('run' in keys)).flatMap(Object.keys)
  expect(names).toContain('token')
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
})
