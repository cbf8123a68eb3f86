/** What a farmer may buy without markup. */
import type Big from 'big.js'
import { type Amount, cents, decimal } from '../../core/values/money'
import type { MemberCropRecord } from '../../members/records'

type Allowance = Pick<MemberCropRecord, 'plantingArea_Money' | 'plantingArea_UseMoney'>

/** Of one crop, or of all crops of a member; below 0 where more was used. */
export const allowanceLeft = (of: Allowance): Big =>
  decimal(of.plantingArea_Money).minus(decimal(of.plantingArea_UseMoney))

export const NO_CROP = '请先选择作物'

/** Why goods of this total at retail prices cannot be sold for a crop. */
export function allowanceRefusal(crop: Allowance | undefined, total: Amount): string | undefined {
  if (!crop) return NO_CROP
  return cents(total).gt(allowanceLeft(crop)) ? '超出作物限额' : undefined
}
