import { type Action, ok, only, page } from '../erp'
import { cropNamed, crops } from '../ledger/crops'

export const GetCropByName: Action = ({ body }) =>
  page(
    crops.filter(crop => crop.nameCn.includes(body.cropName ?? '')).map(crop => only(crop, 'id', 'nameCn')),
    body,
  )

export const GetGrowthPhaseTypeWithImage: Action = ({ query }) => ok(cropNamed(query.get('CropName'))?.stages)

export const getPestByName: Action = ({ body: { crop, pestName, pestType } }) =>
  ok(
    cropNamed(crop)?.pests.filter(
      pest => pest.pestDistinct.includes(pestName ?? '') && (!pestType || pest.type === pestType),
    ),
  )
