/*
 * Checks which tags tagOptions offers for no class, a class, a detail type and a class without
 * types.
 */
import { expect, test } from 'vitest'
import { tagOptions } from './filters'

const types = [
  { value: 'a', label: '除草剂', parentId: 1 },
  { value: 'b', label: '杀虫剂', parentId: 1 },
  { value: 'c', label: '水稻', parentId: 3 },
]
/**
 * 水田 hangs on two types, so it shows whether doubles are dropped.
 */
const tags = [
  { value: '杀虫剂', label: '蚜虫' },
  { value: '水稻', label: '高产' },
  { value: '除草剂', label: '水田' },
  { value: '杀虫剂', label: '水田' },
]

// Class '1' gives 水田 of the first type, then 蚜虫 and 水田 of the second; the double falls away.
test.each([
  ['all classes', '', undefined, ['蚜虫', '高产', '水田']],
  ['a class, type by type', '1', undefined, ['水田', '蚜虫']],
  ['a detail type', '1', types[1], ['蚜虫', '水田']],
  ['a class without tags', '4', undefined, []],
])('the filter offers the tags of %s', (_, topClass, detailType, options) =>
  expect(tagOptions(tags, types, topClass, detailType)).toEqual(options),
)
