/** The tabs of "我的通知": the user's conversations, and the articles of each type that were pushed to his store. */
import type { ReactNode } from 'react'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { messageKeys } from '../keys'
import { PartnerLines } from '../PartnerLines'
import type { ConversationRecord, KnowledgeArticleRecord } from '../records'

/**
 * Both kinds of row in one type, so that a list can treat the tabs alike; each tab reads only the
 * fields of its own kind.
 */
export type InboxRow = ConversationRecord & KnowledgeArticleRecord

interface Inbox {
  title: string
  listUrl: string
  /**
   * A function, so that kept values are read at each request and not once when the module loads.
   */
  body(): object
  deleteUrl: string
  nameOf(row: InboxRow): ReactNode
  draw(row: InboxRow): ReactNode
  open(row: InboxRow): void
}

/**
 * A single page of up to 999 rows; no second one is described.
 */
const everything = { search: '', pageIndex: 1, pageSize: 999 }

const conversations: Inbox = {
  title: '私信',
  listUrl: '/Api/Message/ConversationList',
  body: () => everything,
  deleteUrl: '/Api/Message/DeleteCustomMsg',
  nameOf: row => row.targetUserName,
  draw: ({ targetUserName, targetName, time, msgContent, notReadCount }) => (
    <PartnerLines name={words`${targetUserName} ${targetName}`} time={time} note={msgContent} unread={notReadCount} />
  ),
  // Renames the row's fields to those of a receiver: `targetName` and `targetId` become the unit.
  // One receiver in the array is the case in which `Letters` loads a history.
  open({ targetUserId, targetUserName, targetName, targetId }) {
    const partner = { userId: targetUserId, userName: targetUserName, userUnit: targetName, userUnitId: targetId }
    messageKeys.lxrList.set({ receiver: [partner] })
    open('xiaoxi_xx')
  },
}

/**
 * These tabs differ only in their title and in the `type` that the list is asked for.
 */
const articles = (title: string, type: number): Inbox => ({
  title,
  listUrl: '/Api/FeedbackNew/FusionKnowledgeList',
  body: () => ({ ...everything, storeId: kept.storeId.get(), regionId: kept.regionId.get(), type }),
  deleteUrl: '/Api/Message/NotifyMessageDelete',
  nameOf: row => row.title,
  draw: row => (
    <>
      <b>{row.title}</b>
      <div className="byline soft">
        <span>{row.organsName}</span>
        <span className="number">{row.time?.slice(0, 10)}</span>
      </div>
    </>
  ),
  open({ id, organsName, imgUrl, pageView }) {
    // Keeps what `PushedArticle` takes from a row and not from its own request; the article's id
    // goes into the address.
    messageKeys.lxrList.set({ receiver: [{ userName: organsName, imgUrl, pageView }] })
    open('xiaoxi_xx', { type: 'tui', tuiId: id })
  },
})

/**
 * The keys name the tabs in the code, the numbers are the server's types. A key that is not listed
 * gives undefined, although the type promises an `Inbox`.
 */
export const inboxes: Record<string, Inbox> = {
  conversations,
  zr: articles('市场准入', 2),
  jyz: articles('经营者须知', 1),
  aqyy: articles('安全用药', 6),
  nygl: articles('农药管理', 44),
  jxyy: articles('禁限用药', 5),
}
