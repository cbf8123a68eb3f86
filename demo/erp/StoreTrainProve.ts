/*
 * Saves and finds training certificates in the shared `world.trainings`. Reading and changing go
 * through `own`, which keeps to the user's store, and both writers build their record with
 * `recordOf`.
 */
import type { TrainProveRecord } from '../../src/store/certificates/certificate'
import { type Action, type ErpCall, ok, page } from '../erp'
import { refuse } from '../refuse'

const own = ({ world, user }: ErpCall) => world.trainings.filter(({ storeId }) => storeId === user.storeId)
/**
 * Another store's certificate is refused just like an unknown id.
 */
const find = (call: ErpCall, id: unknown) => own(call).find(known => known.id === id) ?? refuse('培训证明不存在')

/** What is saved without `imgList` has no pictures. */
function recordOf({ user, body }: ErpCall<TrainProveRecord>): TrainProveRecord {
  if (!body.userName || !body.issueDate) refuse('培训证明不完整')
  // `imgList` is named again so that the key exists even when it was not sent; `Object.assign` in
  // `Modify` then overwrites the old pictures. `storeId` comes after the spread, so one in the
  // body has no effect.
  return { ...body, imgList: body.imgList, issueDate: `${body.issueDate} 00:00:00`, storeId: user.storeId }
}

export const GetStoreTrainProveList: Action = call => {
  const has = (record: TrainProveRecord, name: 'proveType' | 'userName') =>
    (record[name] ?? '').includes(call.body[name] ?? '')
  return page(
    own(call).filter(record => has(record, 'proveType') && has(record, 'userName')),
    call.body,
  )
}

export const GetStoreTrainProveById: Action = call => ok(find(call, call.query.get('id')))

export const Add: Action<TrainProveRecord> = call => {
  // The new id stands after the spread and wins over a sent one. `unshift` puts the newest first.
  call.world.trainings.unshift({ ...recordOf(call), id: call.world.newId('training-') })
  return ok()
}

export const Modify: Action<TrainProveRecord> = call => {
  Object.assign(find(call, call.body.id), recordOf(call))
  return ok()
}
