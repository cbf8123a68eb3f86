/** The buyer's crop that a sale is for. Another counter may sell to him meanwhile, so its allowance is asked for anew. */
import { $list, orElse, type Request } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import type { MemberCropRecord, MemberRecord } from '../../members/records'
import { zeroKeys } from '../keys'
import { allowanceLeft } from './allowance'

export const getMemberCrops = (memberId: string, how: Pick<Request, 'showMsg' | 'loading'>) =>
  $list<MemberCropRecord>({
    url: `/Api/Member/GetMemberCropInfoById?memberId=${encodeURIComponent(memberId)}`,
    lostMsg,
    ...how,
  })

/** As the server has it by now; undefined once the member no longer grows it, or the programme has ended it. */
export const asOfNow = (crop: MemberCropRecord, crops: MemberCropRecord[]) => crops.find(({ id }) => id === crop.id)

/** The crop is kept in step with the cart, so that no way to the checkout finds the one without the other. */
export function keepCrop(crop?: MemberCropRecord) {
  if (!crop) return zeroKeys.crop_info.remove()
  zeroKeys.crop_info.set(crop)
  zeroKeys.zeroPriceCropId.set(crop.id)
  zeroKeys.cropCanUseMoney.set(allowanceLeft(crop).toString())
}

/** As a sale is submitted, whose page is covered meanwhile. A failure is silent, and leaves the crop as it was known. */
export async function renewCrop(buyer: MemberRecord): Promise<MemberCropRecord | undefined> {
  const crop = zeroKeys.crop_info.get()
  if (!crop || !buyer.id) return crop
  const crops = await getMemberCrops(buyer.id, { showMsg: false, loading: 'covered' }).catch(orElse([crop]))
  const renewed = asOfNow(crop, crops)
  keepCrop(renewed)
  return renewed
}
