import type { Figures, Nullable, Texts } from '../core/records'

// The shop chat.

export interface ChatContact extends Texts<'id' | 'lastChatDate'>, Figures<'unReadMessage'> {}

/** A shop that the store writes to as a customer. */
export interface SupplierContact
  extends ChatContact,
    Texts<'supplierName' | 'supplierAvatar'>,
    Figures<'supplierType'> {
  supplierOnlineStoreId: string
}

/** A customer who writes to the store. */
export interface CustomerContact
  extends ChatContact,
    Texts<'customerName' | 'customerAvatar' | 'organizationId'>,
    Figures<'customerType'> {
  customerId: string
}

interface ChatMessage extends Texts<'id' | 'messageDate'>, Nullable<{ isCustomerSend: boolean }> {}

/** A message as the customer is sent it, and as the seller is. `img` and `images` name one stored picture. */
export type CustomerSideMessage = ChatMessage & Texts<'message' | 'img' | 'avator'>
export type SellerSideMessage = ChatMessage & Texts<'messageContent' | 'images' | 'customerAvatar' | 'supplierAvatar'>

// Letters between the users of the platform, and the articles that are listed beside them.

export interface MessageContact extends Texts<'userName' | 'userUnitId' | 'userUnit'> {
  userId: string
}

/** Whom a conversation is with; or who has published an article, with what its row said of it. */
export type MessageReceiver = Nullable<MessageContact> & Texts<'imgUrl'> & Figures<'pageView'>

export interface ConversationRecord
  extends Texts<'targetUserId' | 'targetUserName' | 'targetId' | 'targetName' | 'msgContent' | 'time'>,
    Figures<'notReadCount'> {
  id: string
}

/** `msgSourceType` is 1 for what the user has sent himself. */
export type MessageRecord = Texts<'id' | 'msgContent' | 'time'> & Figures<'msgSourceType'>

export interface KnowledgeArticleRecord extends Texts<'title' | 'time' | 'organsName' | 'imgUrl'>, Figures<'pageView'> {
  id: string
}

export type KnowledgeArticleDetail = Texts<'title' | 'time' | 'content'>

// Notices.

export interface SystemNoticeRecord
  extends Texts<'noticeTitle' | 'noticeTypeStr' | 'noticeContent' | 'publishTimeDateStr'>,
    Figures<'noticeType'> {
  id: string
}

/** What is grown in a region. A row of the list has no plots. */
export interface PublishedNotice extends Texts<'title' | 'description' | 'startTimeStr' | 'endTimeStr'> {
  id: string
  plantList?: (Texts<'plantName' | 'unit' | 'yearStr' | 'period' | 'outPut'> & Figures<'area'>)[] | null
}

// Bulk SMS.

export interface SmsMemberRow extends Texts<'memberName' | 'phoneNumber'> {
  id: string
}

export interface SmsRecipient {
  mumberId: string
  mumberName: string
  mumberPhone: string
}

export interface SmsTemplate extends Texts<'templateContent' | 'templateCode'> {
  id: string
}

export interface ChosenTemplate {
  id: string
  content: string
  templateCode: string
}

export interface BulkSmsRequest {
  content: string
  phoneMessageTemplateId: string
  /** Null for all members. */
  phoneNumbers: string[] | null
  signName: string
  isAll: boolean
}

export type BulkSmsQuote = Texts<'content'> & Figures<'sendNumbers' | 'smsNumbers' | 'score'>

/** One message to one member. */
export interface SmsSendRecord
  extends Texts<'sender' | 'receiver' | 'sendTime' | 'stateStr'>,
    Texts<'sendName' | 'sendUnit' | 'signName' | 'messageContent' | 'remark'> {
  id: string
}

/** One sending, to however many. */
export interface SmsOrderRecord
  extends Texts<'orderNo' | 'sendTime' | 'stateStr' | 'messageContent'>,
    Figures<'sendNumbers' | 'score'> {
  id: string
}

/** One of the server's kinds of something: of templates, of feedback. */
export interface TypeEntry extends Texts<'enumName'> {
  enumValue: number
}

// Quality feedback.

export type FeedbackPost = Texts<'content' | 'pictureUrl' | 'createName' | 'createTime'>

export interface FeedbackThreadRecord
  extends FeedbackPost,
    Texts<'title' | 'feedbackTypeStr'>,
    Figures<'feedbackType'> {
  id: string
  replyList?: FeedbackPost[] | null
}
