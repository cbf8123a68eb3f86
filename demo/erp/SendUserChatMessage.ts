/*
 * Carries the chat between customers and sellers, with one set of actions for each side over the
 * same stored chats. A chat belongs to a store and a customer: the customer's side names an online
 * shop, which is turned into its store, while the seller's side takes the store from the signed-in
 * user. Both sides pass through `readAs` before showing messages, and each has its own function
 * that puts a message into the fields its client expects.
 */
import type {
  CustomerContact,
  CustomerSideMessage,
  SellerSideMessage,
  SupplierContact,
} from '../../src/messages/records'
import { type Action, type ErpCall, ok, page } from '../erp'
import { type Chat, type ChatMessage, findChat, readAs, say, unreadBy, writeAsCustomer } from '../ledger/chats'
import { tradingStore } from '../ledger/market'
import { findShop } from '../ledger/microShops'
import { profileOf } from '../ledger/storeProfiles'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

/**
 * Chats are kept by store, so the shop id a customer sends has to be translated first. An id that
 * matches no shop is refused.
 */
const sellerOf = (world: World, shopId: unknown) =>
  world.microShops.find(({ id }) => id === shopId)?.storeId ?? refuse('店铺不存在')

/**
 * The photo is the image of type 4 in the profile of the trading store, which is looked up from
 * the chat's store. Without such an image the result is undefined.
 */
const photoOf = (world: World, { storeId }: Chat) =>
  profileOf(world, tradingStore(world, storeId)).requestStoreImageList?.find(({ imageType }) => imageType === 4)
    ?.imageUrl

/**
 * Needs a chat with at least one message; on an empty list reading `time` would throw.
 */
const lastTime = ({ messages }: Chat) => messages[messages.length - 1].time

/** The latest messages, the oldest of them first. */
function latest(chat: Chat | undefined, pageSize: number, describe: (message: ChatMessage) => object) {
  // A chat that does not exist yet gives an empty list and a count of 0. Of 25 messages with a
  // page size of 20, the last 20 are returned and `totalCount` is 25. A page size of 0 returns all
  // of them, since `slice(-0)` starts at the beginning.
  const messages = chat?.messages ?? []
  return ok(messages.slice(-pageSize).map(describe), { totalCount: messages.length })
}

// The customer's side. He is whoever is signed in, whatever the body says.

export const SendUserChatMessage: Action = ({ world, user, body }) => {
  const { customerName, customerAvatar, customerType } = body
  // The id is taken from the signed-in user; the name may come from the body and falls back to the
  // user's own.
  const customer = { customerId: user.id, customerName: customerName ?? user.userName, customerAvatar, customerType }
  writeAsCustomer(world, sellerOf(world, body.supplierOnlineStoreId), customer, body)
  return ok()
}

export const QueryUserChatRefPageList: Action = ({ world, user, body }) => {
  // Returns a list of one or none, so `flatMap` filters and converts in one pass. Chats of other
  // customers drop out, as do those whose store has no shop to link to.
  const contactsOf = (chat: Chat): SupplierContact[] => {
    const shop = findShop(world, chat.storeId)
    if (!shop || chat.customerId !== user.id) return []
    return [
      {
        id: chat.id,
        supplierName: tradingStore(world, chat.storeId).storeName,
        supplierAvatar: photoOf(world, chat),
        supplierType: 1,
        supplierOnlineStoreId: shop.id,
        lastChatDate: lastTime(chat),
        unReadMessage: unreadBy('customer', chat).length,
      },
    ]
  }
  return page(world.chats.flatMap(contactsOf), body)
}

/**
 * Takes the chat first and the message second, so that the result can be handed straight to `map`.
 * The chat may be missing, in which case `avator` stays undefined.
 */
const forCustomer =
  (world: World, chat?: Chat) =>
  ({ id, isCustomerSend, messageContent, images, time }: ChatMessage): CustomerSideMessage => ({
    id,
    isCustomerSend,
    message: messageContent,
    img: images,
    messageDate: time,
    avator: chat && (isCustomerSend ? chat.customerAvatar : photoOf(world, chat)),
  })

export const QueryUserChatMessagePageList: Action = ({ world, user, body }) => {
  const chat = findChat(world, sellerOf(world, body.onlineStoreId), user.id)
  // The list that `readAs` returns is dropped here, as the page shows the latest messages anyway;
  // `QueryUserUnReadMessageList` answers with that list instead.
  readAs('customer', chat)
  return latest(chat, body.pageSize, forCustomer(world, chat))
}

export const QueryUserUnReadMessageList: Action = ({ world, user, query }) => {
  const chat = findChat(world, sellerOf(world, query.get('onlineStoreId')), user.id)
  return ok(readAs('customer', chat).map(forCustomer(world, chat)))
}

// The seller's side.

const chatOf = ({ world, user, body }: ErpCall) =>
  findChat(world, user.storeId, body.customerId) ?? refuse('客户不存在')

export const SendSellerChatMessage: Action = call => {
  // Unlike the customer's first message, a seller's needs an existing chat: `chatOf` refuses an
  // unknown customer before `say` is reached.
  say(call.world, chatOf(call), false, call.body)
  return ok()
}

export const QuerySellerRefChatPageList: Action = ({ world, user, body }) => {
  const contactOf = (chat: Chat): CustomerContact => ({
    id: chat.id,
    customerId: chat.customerId,
    customerName: chat.customerName,
    customerAvatar: chat.customerAvatar,
    customerType: chat.customerType,
    organizationId: chat.storeId,
    lastChatDate: lastTime(chat),
    unReadMessage: unreadBy('seller', chat).length,
  })
  // Contacts are the chats of the user's own store, in the order in which the world keeps them.
  return page(world.chats.filter(({ storeId }) => storeId === user.storeId).map(contactOf), body)
}

/**
 * The chat is required here, unlike in `forCustomer`, because `chatOf` has refused by then if
 * there is none. Both avatars go with each message, whoever sent it.
 */
const forSeller =
  (world: World, chat: Chat) =>
  ({ id, isCustomerSend, messageContent, images, time }: ChatMessage): SellerSideMessage => ({
    id,
    isCustomerSend,
    messageContent,
    images,
    messageDate: time,
    customerAvatar: chat.customerAvatar,
    supplierAvatar: photoOf(world, chat),
  })

export const QuerySellerChatMessagePageList: Action = call => {
  const chat = chatOf(call)
  readAs('seller', chat)
  return latest(chat, call.body.pageSize, forSeller(call.world, chat))
}

export const QuerySellerUnReadMessageList: Action = call => {
  const chat = chatOf(call)
  // Answers with what `readAs` returns for the seller, so the messages shown are the ones this
  // very call reads.
  return ok(readAs('seller', chat).map(forSeller(call.world, chat)))
}
