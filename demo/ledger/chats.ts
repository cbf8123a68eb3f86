/** The chats between a store and the customers of its micro-shop: one for each customer, which both of them see. */
import type { ChatContent } from '../../src/nearby/chatMessage'
import { refuse } from '../refuse'
import { MEMBER_STORE } from './market'
import { HEAD } from './stores'
import { staffOf } from './users'
import type { Past, Seed, World } from './world'

export interface ChatMessage extends ChatContent {
  id: string
  isCustomerSend: boolean
  time: string
  isRead: boolean
}

export interface Customer {
  customerId: string
  customerName: string
  customerAvatar?: string
  /** 1 is a farmer, 2 a store. */
  customerType: number
}

export interface Chat extends Customer {
  id: string
  /** The seller's. */
  storeId: string
  messages: ChatMessage[]
}

declare module './world' {
  interface World {
    chats: Chat[]
  }
}

export const seed: Seed = { chats: () => [] }

export const findChat = (world: World, storeId: string, customerId: unknown) =>
  world.chats.find(chat => chat.storeId === storeId && chat.customerId === customerId)

export function say(world: World, chat: Chat, isCustomerSend: boolean, { messageContent, images }: ChatContent) {
  if (!messageContent && !images) refuse('消息不能为空')
  const message = { id: world.newId('chat-'), isCustomerSend, messageContent, images, time: world.now(), isRead: false }
  chat.messages.push(message)
  // The liveliest first.
  world.chats = [chat, ...world.chats.filter(other => other !== chat)]
}

/** A chat exists from the customer's first message on, and knows him as he last called himself. */
export function writeAsCustomer(world: World, storeId: string, customer: Customer, content: ChatContent) {
  const chat = findChat(world, storeId, customer.customerId) ?? { id: world.newId(), storeId, messages: [] }
  say(world, Object.assign(chat, customer), true, content)
}

/** What the other side has written, and the reader has not seen. */
export const unreadBy = (reader: 'customer' | 'seller', chat?: Chat) =>
  chat?.messages.filter(({ isRead, isCustomerSend }) => !isRead && isCustomerSend === (reader === 'seller')) ?? []

export function readAs(reader: 'customer' | 'seller', chat?: Chat) {
  const unread = unreadBy(reader, chat)
  for (const message of unread) message.isRead = true
  return unread
}

export const askingFarmer: Customer = { customerId: 'farmer-2', customerName: '孙桂芳', customerType: 1 }

function asCustomer(world: World, storeId: string): Customer {
  const [owner] = staffOf(world, storeId)
  return { customerId: owner.id, customerName: owner.userName, customerType: 2 }
}

/** A question and its answer. */
export const smallTalk = [
  ['老板，复合肥还有货吗？', '有的，今天刚到一批。'],
  ['稻飞虱用什么药好？', '带张田里的照片来店里，我给你配。'],
  ['明天上午能送到吗？', '可以，九点前送到。'],
  ['多拿几件能便宜点吗？', '十件以上按会员价。'],
]

export const past: Past = (world, { daysAgo, dice, at }) => {
  function talk(storeId: string, customer: Customer, isAnswered = true) {
    const [question, answer] = dice.one(smallTalk)
    at(dice.hour(), () => {
      writeAsCustomer(world, storeId, customer, { messageContent: question, images: '' })
      const chat = findChat(world, storeId, customer.customerId)!
      readAs('customer', chat)
      if (!isAnswered) return
      readAs('seller', chat)
      say(world, chat, false, { messageContent: answer, images: '' })
    })
  }
  if (daysAgo % 4 === 0) talk(HEAD, askingFarmer, daysAgo > 0)
  if (daysAgo % 30 === 3) talk(HEAD, asCustomer(world, MEMBER_STORE))
  if (daysAgo % 15 === 1) talk(MEMBER_STORE, asCustomer(world, HEAD))
}
