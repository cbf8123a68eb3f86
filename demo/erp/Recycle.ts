/*
 * Keeps a store's recycling records and works out the default fee of a package. Existing records
 * are reached through recordOf or recordsOf with the user's storeId, and those that are sent back
 * pass through answered, which limits their fields.
 */
import type { Package, RecyclingRecord } from '../../src/recycling/ownRecords/record'
import { type Action, ok, only, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { addRecord, contentOf, defaultFee, recordOf, recordsOf } from '../ledger/recyclingRecords'

const answered = (record: ReturnType<typeof recordOf>) =>
  only(record, 'id', 'giver', 'phone', 'remark', 'memberId', 'items', 'createTime')

export const GetFeeConfig: Action<Package> = ({ body }) => ok(defaultFee(body))

export const Add: Action<RecyclingRecord> = ({ world, user, body }) => {
  addRecord(world, user.storeId, body)
  return ok()
}

export const Update: Action<RecyclingRecord> = ({ world, user, body }) => {
  // Writes into the stored object itself, so it keeps its place in the list, and fields that
  // contentOf does not return stay as they were.
  Object.assign(recordOf(world, user.storeId, body.id), contentOf(world, user.storeId, body))
  return ok()
}

export const Get: Action = ({ world, user, query }) => ok(answered(recordOf(world, user.storeId, query.get('id'))))

/** The newest first. */
export const GetPageList: Action = ({ world, user, body }) => {
  const found = recordsOf(world, user.storeId).filter(
    ({ createTime, giver, phone }) =>
      isWithin(createTime, body) && [giver, phone].some(text => text.includes(body.keyword.trim())),
  )
  return page(found.map(answered).reverse(), body)
}

export const Delete: Action<string[]> = ({ world, user, body }) => {
  // All ids are looked up before the list is replaced. Records are then matched by identity, so an
  // id sent twice does no harm.
  const deleted = body.map(id => recordOf(world, user.storeId, id))
  world.recyclingRecords = world.recyclingRecords.filter(record => !deleted.includes(record))
  return ok()
}
