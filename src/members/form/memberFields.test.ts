/*
 * These tests pin what the member form accepts and what it sends. Most start from one set of
 * fields without a fault and change a single field, so that an answer can be laid to that field
 * alone. From there they go on to the order of the faults, the rules that memberBody applies on
 * saving, and how text from a card reader becomes form fields.
 */
import { expect, test } from 'vitest'
import { readDesktopCard } from '../idCard'
import { faultOf, fieldsOf, type MemberFields, memberBody } from './memberFields'

/**
 * No id is given, so storedScore stays undefined and the points '0' are really checked instead of
 * passing as the server's own.
 */
const sound = fieldsOf({ memberName: '陈大山', memberNumber: '7', memberGrade: '0', phoneNumber: '13900000001' })

test.each<[keyof MemberFields, passing: string[], refused: string[]]>([
  ['memberNumber', ['1', '1000000000'], ['', '0', '012', '1.5', '1000000001']],
  ['accountScore', ['0', '1.125', '100000000'], ['', '-1', '1.', '1.1255', '100000000.5']],
  ['phoneNumber', ['', '8800123', '0571-88001234', '88001234-1234'], ['139000000011', '12345', '13900000001-1']],
  ['birthday', ['', '20210230'], ['20211301', '20210132', '02210808', '2021-08-08']],
  ['idCardNo', ['', '330110700101001', ' 33011019700101001x'], ['3301101970010100', '33011070010100X']],
])('what %s may hold', (field, passing, refused) => {
  // False means that no phone is needed, which is why an empty phoneNumber may pass.
  const marked = (text: string) => faultOf({ ...sound, [field]: text }, false)?.field
  expect(passing.filter(marked)).toEqual([])
  expect(refused.map(marked)).toEqual(refused.map(() => field))
})

test('points that a return has left below 0 hinder no edit, while typed ones are checked', () => {
  // '-70' equals storedScore and skips the check; '-7' differs from it, and its minus sign fails
  // the pattern for a score.
  const owing = { ...sound, accountScore: '-70', storedScore: '-70' }
  expect(['-70', '-7'].map(accountScore => faultOf({ ...owing, accountScore }, false)?.field)).toEqual([
    undefined,
    'accountScore',
  ])
})

test('faults are told in their order, the end of the validity before its start', () => {
  const order = [
    'memberName',
    'memberNumber',
    'memberGrade',
    'accountScore',
    'phoneNumber',
    'birthday',
    'endDate',
    'startDate',
    'idCardNo',
  ]
  // The points are emptied by hand, since fieldsOf turns missing ones into '0', which would pass.
  let fields = { ...fieldsOf({ idCardNo: '1', startDate: '1', endDate: '1', birthday: '1' }), accountScore: '' }
  for (const field of order as (keyof MemberFields)[]) {
    expect(faultOf(fields, true)?.field).toBe(field)
    // Mending the field just reported lets the next one in the order come forward.
    fields = { ...fields, [field]: sound[field] }
  }
  expect(faultOf(fields, true)).toBeUndefined()
})

const types = [
  { code: 6, name: '普通农户' },
  { code: 1, name: '拾荒者' },
]

// 9 is not in the list and falls back to the farmer's 6, found by his name and not by his place;
// with an empty list 3 stays 3.
test.each([
  [1, types, 1],
  [9, types, 6],
  [null, types, 6],
  [3, [], 3],
  [null, [], 0],
])('a member of type %s, with the list %j, is saved as %s', (departmentTag, list, sent) => {
  expect(memberBody({ ...sound, departmentTag }, list).departmentTag).toBe(sent)
})

test('one person has one identity number, however it was typed', () => {
  expect(memberBody({ ...sound, idCardNo: ' 33011019700101001x' }, []).idCardNo).toBe('33011019700101001X')
})

test('a member keeps his origin and his picture, without what stood before its address', () => {
  const member = { classify: 2, classifyId: 'p-1', idCardUrl: 'http://old/https://files/card.jpg' }
  expect(memberBody(fieldsOf(member), [])).toMatchObject({ ...member, idCardUrl: 'https://files/card.jpg' })
})

test.each([
  ['2035年4月12日', '20350412'],
  ['2035.04.12', '20350412'],
  ['长期', ''],
  ['2035.1', '2035.1'],
])('a card that ends on "%s" is entered as "%s"', (endDate, entered) =>
  expect(readDesktopCard(JSON.stringify({ code: '3', data: { endDate } }))).toMatchObject({ endDate: entered }),
)

test('noise is no card', () => {
  // The empty text fails to parse, 'null' parses to no object, and code 2 is neither "3" nor "-1".
  expect(['', 'null', '{"code":"2"}'].map(readDesktopCard)).toEqual([undefined, undefined, undefined])
})
