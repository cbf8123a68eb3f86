/*
 * Lists, saves and deletes a store's goods suits. Both writers end in `putSuit`, which gets the
 * suit to fill, the fields and the goods lines.
 */
import type { addedSuit, updatedSuit } from '../../src/suits/suit'
import { type Action, ok, page } from '../erp'
import { putSuit, shownSuit, suitOf, suitsOf } from '../ledger/suits'

/**
 * Filters the stored suits before `shownSuit`, so just the hits are shaped. A suit without a class
 * label is searched as an empty text.
 */
export const GetPage: Action = ({ world, user, body }) =>
  page(
    suitsOf(world, user.storeId)
      .filter(suit => suit.name.includes(body.name ?? ''))
      .filter(suit => (suit.goodsClassLabel ?? '').includes(body.goodsClassLabel ?? ''))
      .map(suit => shownSuit(world, suit))
      .reverse(),
    body,
  )

export const Get: Action = ({ world, user, query }) =>
  ok(shownSuit(world, suitOf(world, user.storeId, query.get('id'))))

export const Add: Action<ReturnType<typeof addedSuit>> = ({ world, user, body }) => {
  // A new suit starts with an id and its store alone. The goods lines are in `list` here, but in
  // `requestAddGoodsSuitDetails` for `Update`.
  putSuit(world, { id: world.newId('suit'), storeId: user.storeId }, body, body.list)
  return ok(true)
}

export const Update: Action<ReturnType<typeof updatedSuit>> = ({ world, user, body }) => {
  putSuit(world, suitOf(world, user.storeId, body.id), body, body.requestAddGoodsSuitDetails)
  return ok(true)
}

/** Documents keep the name of a suit that they sold, so it can always go. */
export const Delete: Action = ({ world, user, query }) => {
  // The query calls it `goodsid`, but it is looked up as the id of a suit.
  const gone = suitOf(world, user.storeId, query.get('goodsid'))
  world.suits = world.suits.filter(suit => suit !== gone)
  return ok(true)
}
