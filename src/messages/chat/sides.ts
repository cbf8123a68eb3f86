/** The store chats in two roles, which differ in their calls and in the names of their fields. */

import { kept } from '../../core/keys'
import type { Request } from '../../core/servers/server'
import { ImgApiUrl } from '../../core/settings'
import type { Entry } from '../../core/storage/keyForms'
import { type ChatContent, type ChatSender, messageToShop, STORE_AS_CUSTOMER } from '../../nearby/chatMessage'
import type { Line } from '../conversation/talk'
import { messageKeys } from '../keys'
import type { CustomerContact, CustomerSideMessage, SellerSideMessage, SupplierContact } from '../records'

/**
 * What the chat needs to know of a role. A contact from the `contacts` request is kept in
 * `partner` and handed to `history`, `unread` and `send`, which build requests without sending
 * them. `lineOf` turns the role's own message format into the shared `Line`.
 */
export interface ChatSide<Contact, Message> {
  page: string
  title: string
  partner: Entry<Contact>
  who(contact: Contact): { name?: string | null; avatar?: string | null; kind: string }
  contacts(): Request
  history(partner: Contact, pageSize: number): Request
  unread(partner: Contact): Request
  send(partner: Contact, sender: ChatSender, content: ChatContent): Request
  lineOf(message: Message): Line
}

const call = (action: string, data?: object): Request => ({ url: `/Api/SendUserChatMessage/${action}`, data })
const ownStore = () => ({ storeId: kept.storeId.get() })
/**
 * The contacts are asked for as one page, so at most 500 are requested.
 */
const allContacts = { pageIndex: 1, pageSize: 500 }

/**
 * Without a name it gives undefined, not a bare prefix, since `Bubble` draws a picture in place of
 * the text as soon as there is an address.
 */
export const pictureOf = (name?: string | null) => (name ? ImgApiUrl + name : undefined)

export const customerSide: ChatSide<SupplierContact, CustomerSideMessage> = {
  page: 'messageChatForB',
  title: '商家聊天',
  partner: messageKeys.onclickSupplier,
  // `Number` lets 1 and '1' count alike; any other type, a missing one included, reads as '批发商'.
  who: shop => ({
    name: shop.supplierName,
    avatar: shop.supplierAvatar,
    kind: Number(shop.supplierType) === 1 ? '零售店' : '批发商',
  }),
  contacts: () =>
    call('QueryUserChatRefPageList', { ...ownStore(), userId: kept.userId.get(), supplierId: '', ...allContacts }),
  history: (shop, pageSize) =>
    call('QueryUserChatMessagePageList', { onlineStoreId: shop.supplierOnlineStoreId, pageIndex: 1, pageSize }),
  // The id travels in the address here, not in `data`, so it has to be encoded.
  unread: shop => call(`QueryUserUnReadMessageList?onlineStoreId=${encodeURIComponent(shop.supplierOnlineStoreId)}`),
  send: (shop, sender, content) => messageToShop(shop.supplierOnlineStoreId, sender, content),
  // The store is the customer in this role, so what the customer sent is its own. A missing avatar
  // becomes an empty string because `Bubble` leaves the portrait out when it is undefined.
  lineOf: ({ id, isCustomerSend, message, img, avator, messageDate }) => ({
    id,
    isOwn: Boolean(isCustomerSend),
    text: message,
    picture: pictureOf(img),
    avatar: avator ?? '',
    time: messageDate,
  }),
}

/**
 * Type 3, or none at all, finds no entry here and falls back to '批发商' in `who`.
 */
const customerKinds: Record<number, string> = { 1: '一般客户', 2: '零售店' }

export const sellerSide: ChatSide<CustomerContact, SellerSideMessage> = {
  page: 'messageChatForC',
  title: '客户聊天',
  partner: messageKeys.onclickCustomer,
  who: customer => ({
    name: customer.customerName,
    avatar: customer.customerAvatar,
    kind: customerKinds[Number(customer.customerType)] ?? '批发商',
  }),
  // `customerId` carries the kept user id in this call; in the others of this role it is the
  // partner's.
  contacts: () => call('QuerySellerRefChatPageList', { ...ownStore(), customerId: kept.userId.get(), ...allContacts }),
  history: ({ customerId }, pageSize) =>
    call('QuerySellerChatMessagePageList', { ...ownStore(), customerId, pageIndex: 1, pageSize }),
  unread: ({ customerId, organizationId }) =>
    call('QuerySellerUnReadMessageList', { ...ownStore(), customerId, organizationId }),
  // The order of the keys matters: `content` is spread after the ids and before the avatar, so
  // `supplierAvatar` is the sender's whatever `content` holds.
  send: ({ customerId }, sender, content) =>
    call('SendSellerChatMessage', {
      customerId,
      customerType: STORE_AS_CUSTOMER,
      supplierStoreId: kept.storeId.get(),
      ...content,
      supplierAvatar: sender.avatar,
    }),
  // The reverse of the other role: the store is the seller, so a message the customer sent is not
  // its own and shows `customerAvatar`, while the store's shows `supplierAvatar`.
  lineOf: ({ id, isCustomerSend, messageContent, images, customerAvatar, supplierAvatar, messageDate }) => ({
    id,
    isOwn: !isCustomerSend,
    text: messageContent,
    picture: pictureOf(images),
    avatar: (isCustomerSend ? customerAvatar : supplierAvatar) ?? '',
    time: messageDate,
  }),
}
