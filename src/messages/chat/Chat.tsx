/*
 * Runs a chat with one partner for any kind of contact and message: `side` supplies the requests
 * and turns its messages into lines. History, polled unread messages and the user's own sent ones
 * all flow into the single `talk` state, which Conversation draws. They can arrive in any order,
 * so every change builds on the state of that moment.
 */
import { useState } from 'react'
import { getStoreInfo } from '../../account/ownStore'
import { $http } from '../../core/servers/server'
import { guid } from '../../core/values/guid'
import { now, timeText } from '../../core/values/time'
import { avatarOf, type ChatContent } from '../../nearby/chatMessage'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { chatPicture } from '../../ui/pictures/intake'
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { useAnswer } from '../../ui/useAnswer'
import { Conversation } from '../conversation/Conversation'
import { withNewer } from '../conversation/talk'
import { MESSAGES_LOST, SENDING_LOST } from '../failures'
import { newChat, sizeToAsk, withHistory } from './history'
import { type ChatSide, pictureOf } from './sides'
import { usePoll } from './usePoll'

/** The chat with the partner whom the contact list has left. */
export function Chat<Contact, Message>({ side }: { side: ChatSide<Contact, Message> }) {
  // `get` is passed, not called, so React reads the partner once on mounting; a partner stored
  // later does not switch an open chat.
  const [partner] = useState(side.partner.get)
  if (partner) return <ChatWith side={side} partner={partner} />
  return (
    <Page title={side.title}>
      <EmptyPicture text="请从“我的消息”选择联系人" />
    </Page>
  )
}

/**
 * Separate from Chat so that its hooks, polling included, run only when there is a partner.
 */
function ChatWith<Contact, Message>({ side, partner }: { side: ChatSide<Contact, Message>; partner: Contact }) {
  const own = useAnswer(() => getStoreInfo({ lostMsg: '' })).answer
  // Until the store's info has arrived, `own` is undefined and messages go out without a sender
  // name.
  const sender = { name: own?.legalPersonName ?? undefined, avatar: avatarOf(own) }
  const [talk, setTalk] = useState(newChat)
  async function loadHistory() {
    const request = { ...side.history(partner, sizeToAsk(talk)), lostMsg: MESSAGES_LOST }
    const { data, totalCount } = await $http<Message[]>(request)
    // `talk` is the state from which the request was sized, `shown` the one when the answer
    // arrives. withHistory needs both, as messages may have been added in between.
    setTalk(shown => withHistory(shown, talk, (data ?? []).map(side.lineOf), totalCount ?? 0))
  }

  const takeUnread = (unread: Message[]) => setTalk(shown => withNewer(shown, unread.map(side.lineOf)))
  usePoll(side.unread(partner), takeUnread, loadHistory)

  async function send(content: ChatContent) {
    // Awaited before the echo is added: a failed sending rejects here, and the text never appears
    // as said.
    await $http({ ...side.send(partner, sender, content), lostMsg: SENDING_LOST })
    const said = { text: content.messageContent, picture: pictureOf(content.images) }
    // The line is built locally with an id of its own, so it shows without waiting for the server
    // to return it.
    const echo = { id: guid(), isOwn: true, ...said, avatar: sender.avatar, time: timeText(now()) }
    setTalk(shown => withNewer(shown, [echo]))
  }

  async function sendPicture(file: File) {
    // A file that is not accepted ends here, before it is taken and before anything is sent.
    if (!accepts(file, chatPicture)) return
    const { name } = await takePicture(file, chatPicture)
    // A picture travels as its name with an empty text, just as sendText leaves `images` empty.
    await send({ messageContent: '', images: name })
  }

  return (
    <Conversation
      title={side.who(partner).name || side.title}
      talk={talk}
      loadHistory={loadHistory}
      sendText={messageContent => send({ messageContent, images: '' })}
      sendPicture={sendPicture}
    />
  )
}
