/** What a share code is registered with, and what the picture service is told to draw. */
import type { Check } from '../../core/input/checks'
import { storePosterUrl } from '../../core/settings'
import { ToMoney } from '../../core/values/money'
import type { GoodsSettingsForm } from './settings'

/** How long a share code holds: for good, or from one minute to another. */
export interface Validity {
  isIndefinite: boolean
  startTime: string
  endTime: string
}

export const forGood: Validity = { isIndefinite: true, startTime: '', endTime: '' }

export const validityChecks: Check<Validity>[] = [
  [validity => !validity.isIndefinite && !validity.startTime, '请选择有效期开始时间'],
  [validity => !validity.isIndefinite && !validity.endTime, '请选择有效期结束时间'],
]

/** `goodsId` is a base goods' id, or the store's. */
export const shareCodeRequest = (goodsId: string, { isIndefinite, startTime, endTime }: Validity, present: string) => ({
  goodsId,
  parameterJson: '',
  startDate: isIndefinite ? present : `${startTime}:00`,
  endDate: isIndefinite ? present : `${endTime}:00`,
  isIndefinite,
})

export type ShareCodeRequest = ReturnType<typeof shareCodeRequest>

/** The shop's own poster without a goods. The service wants three texts of that one too. */
export const posterRequest = (code: string, storeName: string | null | undefined, goods?: GoodsSettingsForm) => ({
  image_url_to_embed: goods ? goods.minImgUrl : storePosterUrl,
  base64_image_qr: code,
  text_1: storeName,
  text_2: goods ? `￥${ToMoney(goods.memberPrice, false)}` : '1',
  text_3: goods ? goods.goodsName : '2',
  image_type: goods ? 1 : 2,
})

export type PosterRequest = ReturnType<typeof posterRequest>

export function dataURLtoFile(address: string, name: string): File {
  const [head, content] = address.split(',')
  const bytes = Uint8Array.from(atob(content), letter => letter.charCodeAt(0))
  return new File([bytes], name, { type: /:(.*?);/.exec(head)?.[1] })
}
