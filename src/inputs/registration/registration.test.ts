/*
 * Pins down how a label's code is read, how the total content survives the trip through
 * `tagInfoOf` and `totalContentText`, and how the gene mark is worded.
 */
import { expect, test } from 'vitest'
import { kinds } from './kinds'
import { parsePesticideCode, tagInfoOf, totalContentText } from './label'

/**
 * 1 + 6 + 25 digits make 32.
 */
const code = (first: number) => `${first}081001${'5'.repeat(25)}`

// Of 33 digits the first 32 count, 20 digits before a hyphen are passed over, and 31 are no code.
test.each([
  [`http://a.example/?c=${code(1)}`, 'PD20081001', code(1)],
  [`${code(2)}9`, 'WP20081001', code(2)],
  [`${'7'.repeat(20)}-${code(3)}`, 'LS20081001', code(3)],
  [code(4), '20081001', code(4)],
  [code(1).slice(1), undefined, undefined],
])('the label %s is of %s', (text, number, code32) => {
  expect(parsePesticideCode(text)).toEqual(number && { number, code32 })
})

test.each([
  ['20%', '20%'],
  ['20', '20%'],
  ['200克/升', '200克/升'],
  [null, ''],
])('a content of %s reads %s on the label, whose doses keep their sign', (TotalContent, shown) => {
  const tagInfo = tagInfoOf({ TotalContent, UsingTechnology: '配成0.1%的药液' })
  expect(tagInfo).not.toContain('%')
  expect(JSON.parse(tagInfo).UsingTechnology).toBe('配成0.1％的药液')
  expect(totalContentText(JSON.parse(tagInfo))).toBe(shown)
})

test.each([
  ['\u0001', '是'],
  ['\u0000', '否'],
  ['', '否'],
  [null, '否'],
])('a seed with the gene mark %j is modified: %s', (Isgene, answer) => {
  expect(kinds.seed.facts({ Isgene })).toContainEqual(['转基因', answer])
})
