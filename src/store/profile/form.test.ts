/*
 * Pins how `withChanges` joins the newest form, the form as first shown and the form as edited:
 * what differs between the last two is the user's own change and wins, and the rest follows the
 * newest.
 */
import { expect, test } from 'vitest'
import { formOf, withChanges } from './form'

const picture = (imageUrl: string) => ({ imageUrl, imageType: 4 })
const shown = formOf({
  name: '丰收农资',
  email: 'old@example.com',
  address: '集镇路1号',
  longitude: 119,
  provinceCode: '86-33',
  requestStoreImageList: [picture('a'), picture('b')],
})
const newest = {
  ...shown,
  email: 'theirs@example.com',
  address: '新街9号',
  longitude: 120,
  pictures: [picture('a'), picture('b'), picture('theirs')],
}

test('a save leaves what a colleague has changed of the profile meanwhile', () => {
  // The user dropped "a" and added "mine"; "theirs" survives in between.
  const pictures = [picture('b'), picture('mine')]
  expect(withChanges(newest, shown, { ...shown, name: '永丰农资', pictures })).toEqual({
    ...newest,
    name: '永丰农资',
    pictures: [picture('b'), picture('theirs'), picture('mine')],
  })
})

// Longitude 119 beats the newer 120, though only the address was edited.
test('an address that was typed goes with its own region and position', () =>
  expect(withChanges(newest, shown, { ...shown, address: '老街2号' })).toMatchObject({
    address: '老街2号',
    longitude: 119,
    email: 'theirs@example.com',
  }))

test('pictures whose save had no answer are not stored twice', () => {
  const pictures = [...shown.pictures, picture('theirs')]
  expect(withChanges(newest, shown, { ...shown, pictures }).pictures).toEqual(newest.pictures)
})
