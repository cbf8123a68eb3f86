/*
 * Checks for several states of the binding form which warnings stop it and which store id would be
 * sent.
 */
import { expect, test } from 'vitest'
import { type BindForm, emptyBindForm, lookedUp, provenStoreId, warningsOf } from './bindForm'

/**
 * The missing contact name becomes an empty string, and '138' is kept both as the typed phone and
 * as the found one.
 */
const hit = lookedUp('phone', { id: 's', name: '河东店', storeManPhone: '138', legalPersonName: null })

test.each<[string, Partial<BindForm>, Partial<BindForm> | undefined, string]>([
  ['the store found', {}, undefined, 's'],
  ['no phone', { phone: '' }, { isNameUnknown: true, isPhoneUnknown: true }, ''],
  ['a phone that was not found', { phone: '139', ...lookedUp('phone'), code: '' }, { isPhoneUnknown: true }, ''],
  ['another name over the store found', { name: '河西店', ...lookedUp('name') }, undefined, 's'],
  ["a phone that is not the found store's", { phone: '139' }, undefined, ''],
  ['no code', { code: '' }, { isCodeMissing: true }, 's'],
])('confirming a binding with %s', (_, change, warnings, id) => {
  // `change` comes last and overrides the hit: phone '139' against the found '138' gives the id
  // ''.
  const form = { ...emptyBindForm, ...hit, code: '1234', ...change }
  expect([warningsOf(form), provenStoreId(form)]).toEqual([warnings, id])
})
