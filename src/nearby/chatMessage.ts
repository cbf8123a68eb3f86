/** A store writes to a micro-shop as its customer: first from the shop's page, then in their chat. */
import type { StoreRecord } from '../account/records'
import { kept } from '../core/keys'
import { defaultAvatarUrl } from '../core/settings'

const STORE_PHOTO = 4
export const STORE_AS_CUSTOMER = 2

export const avatarOf = (store?: StoreRecord | null) =>
  store?.requestStoreImageList?.find(({ imageType }) => imageType === STORE_PHOTO)?.imageUrl || defaultAvatarUrl

export interface ChatSender {
  name?: string
  avatar: string
}

/** A text or the name of a stored picture; the other is empty. */
export interface ChatContent {
  messageContent: string
  images: string
}

export const messageToShop = (shopId: string | null | undefined, sender: ChatSender, content: ChatContent) => ({
  url: '/Api/SendUserChatMessage/SendUserChatMessage',
  data: {
    customerStoreId: kept.storeId.get(),
    customerId: kept.userId.get(),
    customerName: sender.name,
    customerAvatar: sender.avatar,
    customerType: STORE_AS_CUSTOMER,
    supplierOnlineStoreId: shopId,
    ...content,
    isCustomerSend: true,
  },
})
