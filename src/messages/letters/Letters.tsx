/*
 * Writes to one or several receivers and keeps the talk in its state. Older pages are put above
 * the lines by `withOlder`, and a sent text is added below them by `withSent` once the server has
 * taken it.
 */
import { useState } from 'react'
import { $http } from '../../core/servers/server'
import { guid } from '../../core/values/guid'
import { now, timeText } from '../../core/values/time'
import { Conversation } from '../conversation/Conversation'
import { MESSAGES_LOST, SENDING_LOST } from '../failures'
import type { MessageReceiver, MessageRecord } from '../records'
import { addressed } from './contacts'
import { nextPage, noLetters, PAGE_SIZE, withOlder, withSent } from './history'

/** The conversation with one receiver. What goes to several has no history. */
export function Letters({ receivers }: { receivers: MessageReceiver[] }) {
  const [talk, setTalk] = useState(noLetters)
  // Needs at least one receiver: taking the fields of a first one from an empty array would throw.
  const [{ userId, userName }] = receivers

  async function getAllMessage() {
    const query = `firend_id=${encodeURIComponent(userId ?? '')}&pageIndex=${nextPage(talk)}&pageSize=${PAGE_SIZE}`
    const url = `/Api/Message/CustomMsg?${query}`
    const { data } = await $http<MessageRecord[]>({ url, lostMsg: MESSAGES_LOST })
    // `talk` is what the page number was counted from, `shown` what is there now. If 2 letters
    // were sent while page 2 was on its way, `reached` goes from 22 to 42, not 40.
    setTalk(shown => withOlder(shown, talk, data ?? []))
  }

  async function sendMsg(text: string) {
    const data = { receiver: receivers.map(addressed), messageContent: text }
    await $http({ url: '/api/Message/SendMsg', data, lostMsg: SENDING_LOST })
    // The echo gets an id of its own, which serves as the key of its bubble.
    const echo = { id: guid(), isOwn: true, text, time: timeText(now()) }
    setTalk(shown => withSent(shown, echo))
  }

  if (receivers.length === 1)
    return <Conversation title={userName ?? ''} talk={talk} loadHistory={getAllMessage} sendText={sendMsg} />
  const names = receivers.map(receiver => receiver.userName).join('、')
  return <Conversation title="群发消息" talk={talk} note={`发给 ${receivers.length} 人：${names}`} sendText={sendMsg} />
}
