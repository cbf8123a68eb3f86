/*
 * Checks levels and scores together, since they come from different parts of the same findings.
 */
import { expect, test } from 'vitest'
import { levelOf, scoreOf, standardLines } from './risk'

const standard = { days: 30, isPhone: 10, isGoods: 15.5, isRegulatory: 95, isTypeA: 80, isTypeB: 60, isTypeC: 40 }

// Third row: 100 − 10 − 15.5 = 74.5, while the last label alone gives level 2. The fifth shows
// that a score may fall below zero.
test.each([
  [[], 'good', 100],
  [['isTypeA'], 'good', 100],
  [['isPhone', 'isGoods', 'isTypeB'], 2, 74.5],
  [['isUnheardOf', 'isTypeA'], 1, 100],
  [['isPhone', 'isRegulatory', 'isTypeD'], 4, -5],
  [['isPhone', 'isTypeZ'], 0, 90],
])('the findings %j are level %s and score %s', (labels, level, score) => {
  const findings = labels.map(label => ({ label }))
  expect([levelOf(findings), scoreOf(findings, standard)]).toEqual([level, score])
})

test('the bands of the levels leave no score out', () => {
  const bands = standardLines(standard).slice(-4)
  expect(bands.map(([, band]) => band)).toEqual(['99 - 80分', '79 - 60分', '59 - 40分', '39 - 0分'])
})
