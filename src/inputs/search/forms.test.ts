/*
 * Checks what the search forms become: a query for the service, a line of text for the list and
 * the fields of a usage event.
 */
import { expect, test } from 'vitest'
import { readRecord } from '../recordArgument'
import { firstQuery, reportedSearch, searches, searchText } from './forms'

/**
 * Taken by position, so a new order of `searches` breaks these tests.
 */
const [pesticide, fertilizer, seed] = searches

test('a choice travels as a list, one that was not made as an empty text', () => {
  // The text follows the order of `blank`, not of this literal, and leaves out `formulation`,
  // which is a filter.
  const form = { ...pesticide.blank, crop_or_site: '水稻', active_ingredient: '20%草铵膦', formulation: '水剂' }
  expect(firstQuery(form)).toEqual({ ...form, pesticide_category: '', formulation: ['水剂'] })
  expect(searchText(form)).toBe('20%草铵膦,水稻')
})

test('the two choices of a fertiliser are crossed, and only its form is a list', () => {
  // Finds the field by its label, as the names mislead: '产品形态' gives `fertilizer_type`.
  const fieldOf = (label: string) => fertilizer.lines.find(line => line.label === label)!.field
  const form = { ...fertilizer.blank, [fieldOf('产品形态')]: '颗粒', [fieldOf('肥料类别')]: '复合肥' }
  expect(firstQuery(form)).toMatchObject({ fertilizer_type: ['颗粒'], product_form: '复合肥' })
  expect(reportedSearch(fertilizer, form)).toMatchObject({ ProductForm: '颗粒', FertilizercCategory: '复合肥' })
  expect(searchText(form)).toBe('复合肥,颗粒')
})

test('a search for seeds always says whether they are modified', () => {
  expect(searchText(seed.blank)).toBe('非转基因')
  expect(searchText({ ...seed.blank, CropName: '玉米', GM: true })).toBe('玉米,转基因')
  expect(reportedSearch(seed, seed.blank)).toMatchObject({ AgriculturalType: '种子', GeneticallyModified: '非转基因' })
})

// Broken JSON throws, while null, a list and a text are no plain objects; `readRecord` makes each
// an empty record.
test.each([null, '{"a":', 'null', '[1]', '"text"'])('%s in the address is an empty form', text => {
  expect(firstQuery(readRecord(text))).toEqual({ search: '' })
})
