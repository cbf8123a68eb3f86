/*
 * Pins the query text that one record gives under each of the four list forms.
 */
import { expect, test } from 'vitest'
import { queryParams } from './query'

/**
 * Page 0 must stay in the query, while '' and null drop out.
 */
const data = { name: '稻 瘟', page: 0, empty: '', none: null, codes: ['a', 'b'] }

test.each([
  ['indices', '?name=稻 瘟&page=0&codes[0]=a&codes[1]=b'],
  ['brackets', '?name=稻 瘟&page=0&codes[]=a&codes[]=b'],
  ['repeat', '?name=稻 瘟&page=0&codes=a&codes=b'],
  ['comma', '?name=稻 瘟&page=0&codes=a,b'],
] as const)('lists written as %s', (lists, text) => expect(queryParams(data, true, lists)).toBe(text))

test('nothing to ask for leaves no question mark', () => expect(queryParams({ empty: '' })).toBe(''))
