/*
 * Checks which later writes count as possible repeats of one in doubt, when a doubt lapses, and
 * how it is worded. Each case turns one base purchase into doubts through `doubtOf`, then hands
 * them to the rule under test. Times are fixed texts, so no result hangs on the clock.
 */
import { expect, test } from 'vitest'
import { readTime } from '../values/time'
import { doubtOf, hasLapsed, isAlike, unanswered } from './doubtRules'

const goods = (...ids: string[]) => ids.map(id => ({ id, name: `货${id}`, count: '2.000' }))
const purchase = { name: '进货单', url: '/api/OrderPurchase/Add', about: 'supplier-1', goods: goods('a', 'b') }
/**
 * `more` overrides fields of the purchase. Two calls share a form unless the third argument
 * differs, and a shared form alone makes them alike.
 */
const sentAt = (time: string, more = {}, form = 'form 1') => doubtOf({ ...purchase, ...more }, form, readTime(time)!)
const aLineLess = { goods: goods('b') }
/**
 * The summary names three goods and a count, so lists differing only in `last` read the same; only
 * `goodsIds` separates them.
 */
const four = (last: string) => ({ goods: goods('a', 'b', 'c', last) })

test.each([
  ['a line more', { goods: goods('a', 'b', 'c') }, true],
  ['a line less', aLineLess, true],
  ['the path in another case', { url: '/Api/OrderPurchase/Add' }, true],
  ['other goods', { goods: goods('c') }, false],
  ['another partner', { about: 'supplier-2' }, false],
  ['a return of the same', { url: '/api/OrderPurchaseReturn/Add' }, false],
])('a possible repeat on another form: %s', (_, change, isRepeat) =>
  expect(isAlike(sentAt('2026-09-01 10:00:00'), sentAt('2026-09-01 10:05:00', change, 'form 2'))).toBe(isRepeat),
)

// The times are a day apart, so the match rests on the form, whose key includes path and row but
// neither partner nor goods.
test.each([
  ['another partner and other goods', { about: 'supplier-2', goods: goods('c') }, true],
  ['another kind of write', { url: '/api/OrderPurchaseReturn/Add' }, false],
  ['another row of its list', { about: 'supplier-2', row: 2 }, false],
])('a possible repeat on the same form: %s', (_, change, isRepeat) =>
  expect(isAlike(sentAt('2026-09-01 10:00:00'), sentAt('2026-09-02 10:00:00', change))).toBe(isRepeat),
)

// `more` shapes the earlier write, `change` the later. An hour before 00:01 is still September 1;
// an hour before 07:00 is September 2, so there only unchanged or paid writes match.
test.each([
  ['23:59', 'corrected at 00:01', '2026-09-01 23:59:00', '2026-09-02 00:01:00', aLineLess, {}, true],
  ['18:00', 'unchanged in the morning', '2026-09-01 18:00:00', '2026-09-02 07:00:00', {}, {}, true],
  ['18:00', 'with other goods in the morning', '2026-09-01 18:00:00', '2026-09-02 07:00:00', aLineLess, {}, false],
  [
    '18:00',
    'with another fourth goods in the morning',
    '2026-09-01 18:00:00',
    '2026-09-02 07:00:00',
    four('e'),
    four('d'),
    false,
  ],
  ['18:00', 'paid, and corrected', '2026-09-01 18:00:00', '2026-09-02 07:00:00', aLineLess, { isPaid: true }, true],
])('sent at %s, %s: a possible repeat', (_, __, time, now, change, more, isRepeat) =>
  expect(isAlike(sentAt(time, more), sentAt(now, change, 'form 2'))).toBe(isRepeat),
)

// Whole dates count: seven days before September 8 is September 1, and 18:00 that day is not
// earlier.
test.each([
  ['2026-09-01 18:00:00', '2026-09-08 07:00:00', false, false],
  ['2026-09-01 18:00:00', '2026-09-09 07:00:00', false, true],
  ['2026-09-01 18:00:00', '2026-12-26 07:00:00', true, false],
])('sent %s, now %s, money taken %s: lapsed %s', (time, now, isPaid, isLapsed) =>
  expect(hasLapsed(sentAt(time, { isPaid }), readTime(now)!)).toBe(isLapsed),
)

test('a question names partner, goods and sum', () => {
  const doubt = sentAt('2026-09-01 10:00:00', { partner: '浙北农资', goods: goods('a', 'b', 'c', 'd'), sum: 1200.5 })
  expect(unanswered(doubt)).toContain('进货单（浙北农资，货a×2、货b×2、货c×2等4种，￥1,200.50）')
})
