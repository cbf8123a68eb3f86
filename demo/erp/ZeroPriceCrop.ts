/*
 * Answers the list of crops in world.zeroPriceCrops and takes additions, edits and deletions. Edit
 * hands over to Add once it has looked the id up, so both write through saveCrop. The right is
 * checked in Add and in Delete, and the list needs none.
 */
import type { CropRequest } from '../../src/zeroMarkup/records'
import { type Action, ok } from '../erp'
import { checkRight } from '../ledger/roles'
import { cropOf, saveCrop } from '../ledger/zeroMarkup'

const KEEPS_CROPS = 'R_ERP_1008007'

export const GetList: Action = ({ world, body }) => {
  const found = world.zeroPriceCrops
    .filter(
      ({ cropName, state }) => cropName.includes(body.cropName ?? '') && (!body.state || String(state) === body.state),
    )
    .map(({ goodsIds: _, ...crop }) => ({
      ...crop,
      onePrice: Number(crop.onePrice),
      plantStartDate: `${crop.plantStartDate} 00:00:00`,
      plantEndDate: `${crop.plantEndDate} 00:00:00`,
    }))
  return ok(found, { totalCount: found.length, dataExtend: found.length })
}

export const Add: Action<CropRequest> = ({ world, user, body }) => {
  checkRight(world, user, KEEPS_CROPS)
  saveCrop(world, body)
  return ok()
}

export const Edit: Action<CropRequest> = call => {
  cropOf(call.world, call.body.id)
  return Add(call)
}

export const Delete: Action<string[]> = ({ world, user, body }) => {
  checkRight(world, user, KEEPS_CROPS)
  // Ids that match no crop are passed over without an error.
  world.zeroPriceCrops = world.zeroPriceCrops.filter(({ id }) => !body.includes(id))
  return ok()
}
