/*
 * Pins which complaint a new name for 飞防 meets, or that it meets none.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { nameChecks } from './incomeTypes'

const known = [
  { id: '1', name: '飞防' },
  { id: '2', name: '租赁' },
]

// Spaces around the old name do not make it new.
test.each<[string, string | undefined]>([
  ...['', '5%', 'a&b', "a'", 'a=b'].map((name): [string, string] => [name, '请输入正确的收款类型']),
  [' 飞防 ', '请输入新的收款类型'],
  ['租赁', '此收款类型已存在'],
  ['测土', undefined],
])('飞防 renamed to "%s": %s', (name, text) => expect(complaint(nameChecks(known, known[0]), { name })).toBe(text))
