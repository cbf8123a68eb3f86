/** Letters between the users of the platform. Each of the two keeps a copy, and deletes only his own. */
import type { MessageContact } from '../../src/messages/records'
import { refuse } from '../refuse'
import type { Past, Seed, World } from './world'

/**
 * One copy of a letter. ownerId is the user whose copy it is, partnerId the other side, and isSent
 * tells whether the owner wrote it.
 */
export interface Letter {
  id: string
  ownerId: string
  partnerId: string
  isSent: boolean
  text: string
  time: string
  isRead: boolean
}

declare module './world' {
  interface World {
    /** The newest first. */
    letters: Letter[]
  }
}

export const seed: Seed = { letters: () => [] }

/**
 * These are not taken from the users of the world, so allContacts has to add them. Their ids,
 * official-1 and official-2, are used by the letters of the past below.
 */
const officials: MessageContact[] = ['沈立新', '许敏'].map((userName, place) => ({
  userId: `official-${place + 1}`,
  userName,
  userUnitId: 'bureau',
  userUnit: '余杭区农业执法队',
}))

/** The regulator's people, and the staff of every store. */
export const allContacts = (world: World): MessageContact[] => [
  ...officials,
  ...world.stores.flatMap(store =>
    world.users
      .filter(({ storeId }) => storeId === store.id)
      .map(({ id, userName }) => ({ userId: id, userName, userUnitId: store.id, userUnit: store.storeName })),
  ),
]

export function sendLetter(world: World, senderId: string, receiverIds: string[], text: string) {
  if (!text) refuse('消息不能为空')
  const known = allContacts(world).map(({ userId }) => userId)
  // All receivers are checked before the first copy is kept, so one unknown id stops the whole
  // letter and nobody gets a part of it.
  if (receiverIds.length === 0 || receiverIds.some(id => !known.includes(id))) refuse('联系人不存在')
  // Each copy has an id of its own, which lets one side delete without touching the other. The
  // sender's copy starts as read, the receiver's as unread. Putting copies at the front keeps the
  // newest first.
  const keep = (ownerId: string, partnerId: string, isSent: boolean) =>
    world.letters.unshift({
      id: world.newId('letter-'),
      ownerId,
      partnerId,
      isSent,
      text,
      time: world.now(),
      isRead: isSent,
    })
  // A letter to two receivers makes four records, because the sender keeps one copy for each of
  // them.
  for (const receiverId of receiverIds) {
    keep(senderId, receiverId, true)
    keep(receiverId, senderId, false)
  }
}

/**
 * Filtering keeps the order of the list, so the result is newest first as well.
 */
export const lettersOf = (world: World, userId: string) => world.letters.filter(({ ownerId }) => ownerId === userId)

/**
 * The letters go through sendLetter like any other, so the users named here must exist by then or
 * the letter is refused.
 */
export const past: Past = (world, { daysAgo, at }) => {
  const writes = (hour: number, from: string, to: string, text: string) =>
    at(hour, () => sendLetter(world, from, [to], text))
  if (daysAgo === 12) {
    writes(9, 'official-1', 'user-1', '下周开展农药经营检查，请备好购销台账。')
    writes(10, 'user-1', 'official-1', '收到，台账每天都在记。')
  }
  if (daysAgo === 1) writes(15, 'user-3', 'user-1', '分店的尿素快卖完了，明天能调十袋过来吗？')
}
