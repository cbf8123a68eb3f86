/** The attachments and the signature of an order. */
import type { Check } from '../../core/input/checks'
import { listOf, type Parts } from '../../core/values/merge'
import type { OrderImage, RecyclingStepRule } from '../records'

/** Both by their addresses. */
export interface OrderPictures {
  attachments: string[]
  signature?: string
}

/** The one call that replaces an order's images. */
export const ADD_ORDER_IMAGES = '/Api/SWOrderPurchase/AddOrderImg'

/** The whole list of an order's images: its attachments, and the signature last. */
export const orderImages = ({ attachments, signature }: OrderPictures): OrderImage[] => [
  ...attachments.map((imageUrl, index) => ({ orderNum: index + 1, imageUrl, attachmentType: 1 as const })),
  ...(signature ? [{ orderNum: attachments.length + 1, imageUrl: signature, attachmentType: 2 as const }] : []),
]

export function picturesIn(images?: OrderImage[] | null): OrderPictures {
  const ofType = (type: number) => (images ?? []).flatMap(one => (one.attachmentType === type && one.imageUrl) || [])
  return { attachments: ofType(1), signature: ofType(2)[0] }
}

export const pictureParts: Parts<OrderPictures> = { lists: { attachments: listOf() } }

/** What the programme asks for at a step. */
export type Demands = Omit<RecyclingStepRule, 'recyclingStepsType'>

export const pictureChecks = (demands: Demands, noSignature = '需要交回人签名'): Check<OrderPictures>[] => [
  [({ signature }) => demands.isSign && !signature, noSignature],
  [({ attachments }) => demands.isUploadAttachments && attachments.length === 0, '需要上传附件'],
]

export function fileKind(address: string) {
  if (/\.(jpg|jepg|jpeg|png|bmp|gif)$/.test(address)) return 'picture'
  return /\.(mp4|avi|rmvb|wmv|mpeg|flv|3gp|rm|mpg)$/i.test(address) ? 'video' : 'file'
}
