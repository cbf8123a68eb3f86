/*
 * Checks both conversions of the basic settings: items to request body, and rendered templates to
 * sheet.
 */
import { expect, test } from 'vitest'
import type { ReceiptTemplateItem } from '../records'
import { renderedSheet, saveBody } from './basics'
import { returnBasics, saleBasics } from './profiles'

// With 18 of 25 records seven empty ones follow; 26 exceeds 25, so none is added or dropped. A
// null parentNodeType stays null for the sale and becomes the text 'null' for the return.
test.each([
  [saleBasics, 18, '2', 25, 2],
  [saleBasics, 26, null, 26, null],
  [returnBasics, 3, null, 21, 'null'],
])('the body of $name is padded and never cut', (profile, count, parentNodeType, length, sentType) => {
  const body = saveBody(
    Array<ReceiptTemplateItem>(count).fill({ id: 'a', parentNodeType } as ReceiptTemplateItem),
    profile,
  )
  expect(body[count - 1]).toMatchObject({ id: 'a', parentNode: null, parentNodeType: sentType })
  expect(body.slice(count)).toEqual(Array(length - count).fill({}))
})

test('the last template of the type gives as many goods as its first column has samples', () => {
  const columns = [
    { title: '规格', value: '袋##瓶##桶' },
    { title: '数量', value: '1##2' },
    { title: '商品名', value: '尿素##草甘膦##助剂##多余' },
  ]
  const templates = [
    { type: 1, item: [] },
    { type: 1, item: [{ title: '商品属性', item: columns }] },
    { type: 2, item: [] },
  ]
  // 规格 gets no column, yet as the first one its three samples set three rows: 多余 is dropped, and
  // the missing third quantity becomes empty text.
  expect(renderedSheet(templates, saleBasics).goods).toMatchObject({
    headings: ['商品名', '数量'],
    rows: [
      ['尿素', '1'],
      ['草甘膦', '2'],
      ['助剂', ''],
    ],
  })
})
