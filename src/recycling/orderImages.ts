/** A picture or file of a recycling order, as the server keeps it. */
interface OrderImage {
  /** From 1. */
  orderNum: number
  imageUrl: string
  /** 1 is an attachment, 2 the signature. */
  attachmentType: 1 | 2
}

/** The one call that replaces an order's images. */
export const ADD_ORDER_IMAGES = '/Api/SWOrderPurchase/AddOrderImg'

/** The whole list of an order's images: its attachments, and the signature last. */
export const orderImages = (attachments: string[], signature?: string): OrderImage[] => [
  ...attachments.map((imageUrl, index) => ({ orderNum: index + 1, imageUrl, attachmentType: 1 as const })),
  ...(signature ? [{ orderNum: attachments.length + 1, imageUrl: signature, attachmentType: 2 as const }] : []),
]
