/*
 * Feeds addresses of many shapes to `addressKind` and expects 'page', 'site' or undefined for each
 * row.
 */
import { expect, test } from 'vitest'
import { addressKind } from './addressKind'

// A colon behind the "?" still makes a page, since the pattern stops looking there.
test.each([
  ['huopinkucun', 'page'],
  ['./xiaoshou_lingshou_xzhp.html?id=1&name=a:b', 'page'],
  ['#/wodeshangpin?x=1', 'page'],
  ['https://example.com/a.html', 'site'],
  ['HTTP://example.com', 'site'],
  ['javascript:alert(1)', undefined],
  ['data:text/html,x', undefined],
  ['file:///etc/hosts', undefined],
  ['intent://scan', undefined],
  ['//example.com/a', undefined],
  [' javascript:alert(1)', undefined],
  ['../../secret.html', undefined],
  ['', undefined],
])('%s leads to %s', (address, kind) => expect(addressKind(address)).toBe(kind))
