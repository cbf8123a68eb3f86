/*
 * Checks that `cutToAddress` keeps only the last web address, in either case, and leaves a plain
 * barcode untouched.
 */
import { expect, test } from 'vitest'
import { cutToAddress } from './scan'

test.each([
  ['6901234567890', '6901234567890'],
  ['https://sy.example/1', 'https://sy.example/1'],
  ['草甘膦 单元码 HTTPS://sy.example/1', 'HTTPS://sy.example/1'],
  ['http://a.example/ https://sy.example/2', 'https://sy.example/2'],
])('%s is cut to %s', (text, address) => expect(cutToAddress(text)).toBe(address))
