/*
 * Pins down how advert records become pictures, links and goods ids, and when the splash may come
 * again. The cases cover both sides of the host, because the same record can lead to different
 * places there.
 */
import { expect, test } from 'vitest'
import { isSplashDue, linkOf, mallGoodsOf, shownAdverts } from './adverts'

/**
 * Encodes the parameter as `linkOf` expects it: JSON first, then URI encoding.
 */
const advert = (locationType: number, path: string) => ({
  planId: 3,
  planMaterialId: 7,
  locationType,
  locationParameter: encodeURIComponent(JSON.stringify({ path, appletId: 'app', weChatId: 'gh' })),
})

test.each([
  [1, 'https://a.example/x', 'address', 'address'],
  [2, 'tempGoods.html?a=1', 'address', 'address'],
  [3, 'farmapp://open', 'app', 'app'],
  [5, 'farmapp://open', 'app', 'app'],
  [4, 'pages/home/home', 'miniProgram', undefined],
  [9, 'https://a.example/x', undefined, 'address'],
  [1, 'farmapp://open', undefined, undefined],
  [2, 'javascript:alert(1)', undefined, undefined],
  [3, ' JavaScript://%0Aalert(1)', undefined, undefined],
  [3, 'java\tscript:alert(1)', undefined, undefined],
  [5, 'data:text/html,x', undefined, undefined],
  [6, 'javascript:alert(1)//', undefined, undefined],
])('kind %s with %s leads to %s in the host and to %s outside', (kind, path, inHost, outside) => {
  // Each row is run twice, first in the host, then outside. Kind 9 is unknown, so the host follows
  // nothing, while outside the kind is ignored and the web address is enough.
  expect([true, false].map(isInHost => linkOf(advert(kind, path), isInHost)?.to)).toEqual([inHost, outside])
})

test('a landing page is told which advert led to it', () => {
  const { url } = linkOf(advert(6, 'https://a.example/land'), true)!
  expect(decodeURIComponent(url)).toMatch(/^https:\/\/a.example\/land\?data=\{"id":7,"platformCode":"P_ERP_APP",/)
})

test('only a site names a goods of the mall', () => {
  expect(mallGoodsOf(linkOf(advert(1, 'https://mall.example/#/goods?goodsId=12'), true))).toBe('12')
  expect(mallGoodsOf(linkOf(advert(4, 'pages/goods?goodsId=12'), true))).toBeUndefined()
})

test('broken records are left out, and a broken target leads nowhere', () => {
  // In turn: no record, unreadable JSON, no first picture, no attachment, and one that is whole.
  // The broken ones must not cost the good one its place.
  const records = [null, { attachment: '{' }, { attachment: '[]' }, {}, { planId: 1, attachment: '[{"url":"a.png"}]' }]
  expect(shownAdverts(records).map(({ picture }) => picture)).toEqual(['a.png'])
  for (const locationParameter of ['%', 'null', '{}', null])
    expect(linkOf({ planId: 1, locationType: 1, locationParameter }, true)).toBeUndefined()
})

test.each([
  ['12:59:00.000', false],
  ['13:00:00.900', false],
  ['13:00:01.000', true],
])('a splash shown at ten is due at %s: %s', (time, isDue) => {
  // Both sides are compared as time texts without fractions, so 13:00:00.900 still equals the end
  // of the three hours and is not due.
  expect(isSplashDue('2025-03-01 10:00:00', new Date(`2025-03-01T${time}Z`))).toBe(isDue)
})
