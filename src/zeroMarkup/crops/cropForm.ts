/** The form of a crop: how it is filled, and what it refuses. */

import type { Check } from '../../core/input/checks'
import { text } from '../../core/values/words'
import type { CropRequest, ZeroPriceCropRecord } from '../records'

const day = (time?: string | null) => text(time).slice(0, 10).replace(/\//g, '-')

/** A season without its first day is none. */
export const cropFields = (crop: ZeroPriceCropRecord): CropRequest => ({
  id: crop.id,
  cropName: text(crop.cropName),
  onePrice: text(crop.onePrice),
  oneUnit: '亩',
  plantStartDate: day(crop.plantStartDate),
  plantEndDate: crop.plantStartDate ? day(crop.plantEndDate) : '',
  bigType: text(crop.bigType),
  smallType: text(crop.smallType),
  state: String(crop.state) === 'true',
  yearSomeCooked: text(crop.yearSomeCooked),
})

const checks: Check<CropRequest>[] = [
  [crop => !crop.plantStartDate || !crop.plantEndDate, '请选择时间'],
  [crop => crop.plantEndDate && crop.plantStartDate > crop.plantEndDate, '开始时间不能晚于结束时间'],
  [crop => !crop.cropName.trim(), '请填写作物名称'],
  [crop => !/\d/.test(crop.onePrice), '请填写作物单价'],
  [crop => !crop.bigType.trim(), '请填写作物大分类'],
  [crop => !crop.smallType.trim(), '请填写作物小分类'],
]

/** Everything that is wrong, in one text: a toast would hide the one before it. */
export const cropComplaints = (crop: CropRequest): string =>
  checks.flatMap(([fails, complaint]) => (fails(crop) ? complaint : [])).join('；')
