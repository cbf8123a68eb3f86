/*
 * Takes in photographed documents for bookkeeping and lists the store's requests with their
 * progress. A request is refused unless it is for sales or purchases and has a picture. Listing
 * also changes state, as it moves the requests on.
 */
import { PURCHASES, photosOf, SALES } from '../../src/bookkeeping/photos/request'
import type { PhotoBookkeepingRequest } from '../../src/bookkeeping/records'
import { type Action, ok, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { addPhotoRequest, workOn } from '../ledger/photoRequests'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'

export const ERPIntelligentAccounting: Action = ({ world, user, body }) => {
  if (![SALES, PURCHASES].includes(body.contentVal)) refuse('单据类型不正确')
  if (photosOf(body).length === 0) refuse('请上传图片')
  addPhotoRequest(world, user.storeId, body.contentVal, body.files)
  return ok()
}

/** Nobody has to wait for the demo's staff: each request is a step further when it is next looked at. */
export const ERPGetIAList: Action = ({ world, user, body }) => {
  const own = world.photoRequests.filter(({ storeId }) => storeId === user.storeId)
  const rows = own
    .filter(({ createTime, workContent }) => isWithin(createTime, body) && workContent.includes(body.contentVal ?? ''))
    .map(
      ({ storeId, ...request }): PhotoBookkeepingRequest => ({
        ...request,
        customerName: storeOf(world, user).storeName,
        workOrder: `GD${request.id}`,
      }),
    )
  // Runs after `rows` has been copied, so the answer shows the requests as they were and the step
  // appears on the next look. It goes over `own`, and so also moves requests that the filter or
  // the page leaves out.
  for (const request of own) workOn(world, request)
  return page(rows, body)
}
