import { askingFarmer, smallTalk, writeAsCustomer } from '../ledger/chats'
import { sendLetter } from '../ledger/letters'
import type { World } from '../ledger/world'

/** A farmer writes to a store: these texts, or a question of her own. */
export function customerWrites(world: World, { storeId, texts }: { storeId: string; texts?: string[] }) {
  const [question] = smallTalk[Number(world.newId()) % smallTalk.length]
  for (const messageContent of texts ?? [question])
    writeAsCustomer(world, storeId, askingFarmer, { messageContent, images: '' })
}

export function lettersCome(world: World, { from, to, texts }: { from: string; to: string; texts: string[] }) {
  for (const text of texts) sendLetter(world, from, [to], text)
}

/** What members have last found on their phones. */
export const sentTexts = (world: World) =>
  world.smsOrders.slice(0, 3).map(({ time, receivers, content }) => `${time} 发给${receivers.length}人：${content}`)
