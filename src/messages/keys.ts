import { flow } from '../core/storage/flow'
import { flag, jsonText, list, perSession, record } from '../core/storage/keyForms'
import type {
  ChosenTemplate,
  CustomerContact,
  FeedbackThreadRecord,
  MessageReceiver,
  SmsRecipient,
  SupplierContact,
} from './records'

export const messageKeys = perSession({
  /** The partner of a chat: the row that was tapped in the contact lists. */
  onclickSupplier: record<SupplierContact>('supplierOnlineStoreId'),
  onclickCustomer: record<CustomerContact>('customerId'),
  /** Who `xiaoxi_xx` writes to, or whose article it shows; written by whatever opens it. */
  lxrList: record<{ receiver: MessageReceiver[] }>('receiver'),
  /** The feedback thread that was tapped; its page removes it. */
  detail: record<FeedbackThreadRecord>('id'),
})

/** A bulk SMS in the writing. The composer removes all of it after a sending, and when its arrow leaves it. */
export const smsKeys = perSession({
  /** The signature and the text as they stand in their fields. */
  sign: jsonText,
  zdymuban: jsonText,
  /** The signature that was picked. It comes back at each load, until another is looked for. */
  signChoose: jsonText,
  /** The template that was picked, and whether the text is still that. */
  mubanCon: record<ChosenTemplate>('id', 'content'),
  isTmp: flag,
  /** The recipients, and whether they stand for all members. The picker writes them when it is confirmed. */
  phoneMum: list<SmsRecipient>('mumberId', 'mumberPhone'),
  isAll: flag,
})

/** The composer and its pickers. */
export const smsFlow = flow('bulkSms')
