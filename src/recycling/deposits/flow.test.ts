import { expect, test } from 'vitest'
import { signed, typeName } from './flow'
import { REFUNDED, TAKEN } from './records'

test.each([
  [{ depositType: TAKEN }, '收押金', 3],
  [{ depositType: REFUNDED }, '退押金', -3],
  // Its sale was cancelled: the deposit went back with the money.
  [{ depositType: 2, depositTypeName: '撤单退押金' }, '撤单退押金', -3],
  [{ depositType: 5, depositTypeName: '撤销退押金' }, '撤销退押金', 3],
  [{ depositType: 9 }, '其他', 3],
])('%o is "%s" and counts %i', (row, name, amount) => {
  expect([typeName(row), signed(row, 3).toNumber()]).toEqual([name, amount])
})
