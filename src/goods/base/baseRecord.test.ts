/*
 * Checks that each spelling of an unknown maker is shown as 生产商：暂无 and replaced in the record.
 */
import { expect, test } from 'vitest'
import { baseRecordFor, shownText } from './baseRecord'

test.each(['', '无', '暂无', '生产商：暂无', null])('a maker written as %j is unknown', manufacturerName => {
  expect(shownText(manufacturerName, '生产商：')).toBe('生产商：暂无')
  expect(baseRecordFor({ goodsCodeType: 1, manufacturerName }, '').manufacturerName).toBe('')
})
