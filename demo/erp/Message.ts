import type { ConversationRecord, MessageRecord } from '../../src/messages/records'
import { type Action, ok, only, page } from '../erp'
import { allContacts, type Letter, lettersOf, sendLetter } from '../ledger/letters'
import { bannedPesticides, restrictedPesticides } from '../ledger/listedPesticides'
import { plantingNotices } from '../ledger/plantingNotices'
import { refuse } from '../refuse'
import { pagingOf } from './answers/messages'

export const NotReadMsgCount: Action = ({ world, user }) =>
  ok(null, { totalCount: lettersOf(world, user.id).filter(({ isRead }) => !isRead).length })

export const GetLimit: Action = ({ body }) => {
  const listed = body.isLimit === 'true' ? restrictedPesticides : bannedPesticides
  const wanted = String(body.search ?? '').toLowerCase()
  return page(
    listed.filter(row => `${row.goodsName} ${row.goodsNameEng}`.includes(wanted)),
    body,
  )
}

export const SendTargetList: Action = ({ world, user }) =>
  ok(allContacts(world).filter(({ userId }) => userId !== user.id))

export const SendMsg: Action<{ receiver: { receiveId: string }[]; messageContent: string }> = ({
  world,
  user,
  body,
}) => {
  sendLetter(
    world,
    user.id,
    body.receiver.map(({ receiveId }) => receiveId),
    body.messageContent,
  )
  return ok()
}

const conversationId = ({ ownerId, partnerId }: Letter) => `${ownerId}/${partnerId}`

export const ConversationList: Action = ({ world, user, body }) => {
  const letters = lettersOf(world, user.id)
  const rows = [...new Set(letters.map(({ partnerId }) => partnerId))].map((partnerId): ConversationRecord => {
    const exchanged = letters.filter(letter => letter.partnerId === partnerId)
    const partner = allContacts(world).find(({ userId }) => userId === partnerId)
    return {
      id: conversationId(exchanged[0]),
      targetUserId: partnerId,
      targetUserName: partner?.userName,
      targetId: partner?.userUnitId,
      targetName: partner?.userUnit,
      msgContent: exchanged[0].text,
      time: exchanged[0].time,
      notReadCount: exchanged.filter(({ isRead }) => !isRead).length,
    }
  })
  return page(rows, body)
}

export const CustomMsg: Action = ({ world, user, query }) => {
  const exchanged = lettersOf(world, user.id).filter(({ partnerId }) => partnerId === query.get('firend_id'))
  for (const letter of exchanged) letter.isRead = true
  return page(
    exchanged.map(
      ({ id, text, time, isSent }): MessageRecord => ({ id, msgContent: text, time, msgSourceType: isSent ? 1 : 2 }),
    ),
    pagingOf(query),
  )
}

export const DeleteCustomMsg: Action<string[]> = ({ world, user, body }) => {
  world.letters = world.letters.filter(letter => letter.ownerId !== user.id || !body.includes(conversationId(letter)))
  return ok()
}

export const NotifyMessageDelete: Action<string[]> = ({ world, user, body }) => {
  for (const { id, removedBy } of world.pushedArticles) if (body.includes(id)) removedBy.push(user.id)
  return ok()
}

export const GetPublishList: Action = ({ body }) => {
  const levels = String(body.regionId ?? '')
    .split('/')
    .filter(Boolean)
  const found = plantingNotices().filter(({ regionId }) => levels.every(code => regionId.split('/').includes(code)))
  return page(
    found.map(notice => only(notice, 'id', 'title', 'description', 'startTimeStr', 'endTimeStr')),
    body,
  )
}

export const GetPublishDetail: Action = ({ query }) =>
  ok(plantingNotices().find(({ id }) => id === query.get('id')) ?? refuse('信息不存在'))
