/*
 * Passes records through JSON text and back to pin which texts become booleans.
 */
import { expect, test } from 'vitest'
import { readJson } from './readJson'

test.each([
  [{ data: [{ isEnable: 'false', hasChain: 'True' }] }, { data: [{ isEnable: false, hasChain: true }] }],
  [
    { code: 1, data: 'false' },
    { code: 1, data: false },
  ],
  [{ goodsName: 'false', issue: 'true', isAdjustName: '是' }, undefined],
  [{ comment: '{"isEnable":"false"}' }, undefined],
])('flags that come as texts become what they say, and nothing else changes: %j', (sent, read) => {
  // A row with undefined must come back as sent: `issue` has no capital after `is`.
  expect(readJson(JSON.stringify(sent))).toEqual(read ?? sent)
})
