/*
 * Pins what a scan means: an address counts even behind other words, sixteen mixed characters are
 * a trace code, and twenty digits are nothing.
 */
import { expect, test } from 'vitest'
import { readHomeScan } from './scan'

test.each([
  ['https://trace.example/q?id=1', { address: 'https://trace.example/q?id=1' }],
  ['农药名称：吡虫啉 http://trace.example/77', { address: 'http://trace.example/77' }],
  ['A7f3'.repeat(4), { traceCode: 'A7f3'.repeat(4) }],
  ['1'.repeat(20), undefined],
  ['javascript:alert(1)', undefined],
  ['', undefined],
])('a scan of %s', (text, meant) => expect(readHomeScan(text)).toEqual(meant))
