import { expect, test } from 'vitest'
import { type BindForm, emptyBindForm, lookedUp, namedStoreId, warningsOf } from './bindForm'

const hit = lookedUp('phone', { id: 's', name: '河东店', storeManPhone: '138', legalPersonName: null })

test.each<[string, Partial<BindForm>, Partial<BindForm> | undefined]>([
  ['the store found', {}, undefined],
  ['no phone', { phone: '' }, { isNameUnknown: true, isPhoneUnknown: true }],
  ['a phone that was not found', { phone: '139', ...lookedUp('phone'), code: '' }, { isPhoneUnknown: true }],
  ['another name over the store found before', { name: '河西店' }, { isNameUnknown: true, isPhoneUnknown: false }],
  ['texts that were never looked up', { found: undefined }, { isNameUnknown: true, isPhoneUnknown: true }],
  ['no code', { code: '' }, { isCodeMissing: true }],
])('confirming a branch with %s', (_, change, warnings) => {
  expect(warningsOf({ ...emptyBindForm, ...hit, code: '1234', ...change }, true)).toEqual(warnings)
})

test('a distributor whose name was not found is sent, without the id of the store found before', () => {
  const form = { ...emptyBindForm, ...hit, code: '1234', name: '河西店', ...lookedUp('name') }
  expect(warningsOf(form, false)).toBeUndefined()
  expect(namedStoreId(form)).toBe('')
})
