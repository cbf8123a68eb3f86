/*
 * Tests the rules for writing a bulk SMS and choosing who gets it. Most cases change a few fields
 * of `whole`, a composition that passes the checks, and compare the complaint, the request or the
 * remaining recipients. The selections are built by the same functions that tick and untick
 * members, then read back through the phone numbers of the request.
 */
import { describe, expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { type Doubt, summaryOf } from '../../core/servers/doubtRules'
import { type Composition, requestOf, sendChecks, sendingOf, withoutSent, withText } from './composition'
import { everybody, nobody, recipientsOf, type Selection, toggled, without } from './selection'

/**
 * The fourth member has no phone and is left out by `recipientsOf`, so `members` holds three, with
 * the phones 1391 to 1393.
 */
const members = recipientsOf([
  ...['1', '2', '3'].map(id => ({ id, memberName: `会员${id}`, phoneNumber: `139${id}` })),
  { id: 'without', memberName: '没有手机', phoneNumber: null },
])
const template = { id: 't-1', content: '新春快乐', templateCode: 'c' }
const whole: Composition = { signature: '春生', text: template.content, template, recipients: members, isAll: false }

// Rows with several faults pin the order of the checks: the first that applies gives the text. Two
// blanks pass as a signature, since its length is counted untrimmed.
test.each<[Partial<Composition>, string | undefined]>([
  [{ signature: '', text: '', ...nobody }, '短信签名不能为空'],
  [{ signature: '春', text: '' }, '短信签名不能小于2位大于12位'],
  [{ signature: '春'.repeat(13) }, '短信签名不能小于2位大于12位'],
  [{ signature: '  ', text: ' ', ...nobody }, '短信内容不能为空'],
  [nobody, '请选择收信人'],
  [{ signature: '春'.repeat(12) }, undefined],
])('%j: %s', (change, text) => expect(complaint(sendChecks, { ...whole, ...change })).toBe(text))

test('a template that was changed and changed back is none', () => {
  const idOf = (composition: Composition) => requestOf(composition).phoneMessageTemplateId
  expect(idOf(withText(whole, template.content))).toBe('t-1')
  // The change to 新春 drops the template, so the second call has nothing left to compare the
  // restored text with.
  expect(idOf(withText(withText(whole, '新春'), template.content))).toBe('')
})

test('a sending in doubt says whom it went to, so that the same text to others is not taken for it', () => {
  const toldOf = (recipients: Selection['recipients']) => summaryOf(sendingOf({ ...whole, recipients }))
  const nameless = recipientsOf([{ id: '4', memberName: null, phoneNumber: '1394' }])
  expect(toldOf([members[0], ...nameless])).toBe('会员1,1394，新春快乐')
  // Four recipients are more than the three that are named, so the count follows the names.
  expect(toldOf([...members, ...nameless])).toBe('会员1,会员2,会员3等4位会员，新春快乐')
})

test.each<[string, Partial<Composition>, string[]]>([
  ['the same text', {}, ['3']],
  ['another text', { text: '后天' }, ['1', '2', '3']],
  ['all members', { isAll: true }, ['1', '2', '3']],
])('after it went to two members, %s goes to %j', (_, change, left) => {
  // The cast will do because `withoutSent` reads nothing but `keep`.
  const sent = { keep: sendingOf({ ...whole, recipients: members.slice(0, 2) }).keep } as Doubt
  expect(withoutSent({ ...whole, ...change }, [sent]).recipients.map(({ mumberId }) => mumberId)).toEqual(left)
})

describe('who is sent to', () => {
  const phonesOf = (selection: Selection) => requestOf({ ...whole, ...selection }).phoneNumbers
  // The member count stays 3 even when `listed` is a search result. Ticking the one row found
  // therefore does not amount to all.
  const tap = (selection: Selection, ids: string[], listed = members) =>
    ids.reduce((chosen, id) => toggled(chosen, id, listed, members.length), selection)
  const [first] = members

  // Unticking while all are chosen first writes out the listed members. In the last case the
  // recipients go from 1 to 1, 2, 3, and then lose 2.
  test.each<[string, Selection, string[] | null]>([
    ['in the order of their ticks', tap(nobody, ['3', '1']), ['1393', '1391']],
    ['all, ticked one by one', tap(nobody, ['1', '2', '3']), null],
    ['not all, when each row of a search is ticked', tap(nobody, ['1'], [first]), ['1391']],
    ['all, by the control under a search', everybody(nobody, [first]), null],
    ['all but one, who was searched for', tap(everybody(nobody, members), ['1'], [first]), ['1392', '1393']],
    ['whom a search hides, after all that it lists were unticked', without(tap(nobody, ['1', '3']), [first]), ['1393']],
    ['all that are shown ticked, once that search is lifted', tap(everybody(nobody, [first]), ['2']), ['1391', '1393']],
  ])('%s', (_, selection, phones) => expect(phonesOf(selection)).toEqual(phones))
})
