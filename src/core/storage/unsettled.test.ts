/*
 * Checks that clearing everything removes an ordinary persistent key but spares an unsettled one,
 * on stubbed stores.
 */
import { expect, test, vi } from 'vitest'
import { clearEverything, keptEntry, text, unsettledEntry } from './keyForms'

test('clearing the cache forgets no money', () => {
  // The methods sit on the prototype, so `Object.keys`, which lists a store's names, finds only
  // the stored keys.
  const items: Record<string, string> = Object.create({
    getItem: (name: string) => items[name] ?? null,
    setItem: (name: string, value: string) => Object.assign(items, { [name]: value }),
    removeItem: (name: string) => delete items[name],
  })
  vi.stubGlobal('localStorage', items)
  vi.stubGlobal('sessionStorage', {})
  const entries = [keptEntry('menu', text), unsettledEntry('payment', text)]
  for (const entry of entries) entry.set('kept')
  clearEverything()
  expect(entries.map(entry => entry.get())).toEqual([undefined, 'kept'])
})
