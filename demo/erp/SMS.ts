/*
 * Sends codes and bulk messages and reports on what was sent. Confirm prices a request that
 * SendSMSWithoutParams then sends. The reports start from ownOrders, so a store sees its own
 * orders alone, and messagesOf unfolds an order into a message for each receiver. States are not
 * read from the order but worked out by stateOf at each request.
 */
import type { BulkSmsRequest, SmsOrderRecord, SmsSendRecord } from '../../src/messages/records'
import { sendStates, templateTypes } from '../../src/messages/sms/kinds'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { quote, SCORE_A_MESSAGE, type SmsOrder, sendBulkSms, stateOf, templates } from '../ledger/bulkSms'
import { isWithin } from '../ledger/documents'
import { sendCode } from '../ledger/sms'
import { storeOf } from '../ledger/stores'
import type { World } from '../ledger/world'
import { pagingOf, typeEntries } from './answers/messages'

export const SendSMSWithParams: Action = ({ world, body }) => {
  sendCode(world, body)
  return ok()
}

/**
 * Rounded down, since a rest that does not pay for a whole message buys none.
 */
export const QueryAvailableCount: Action = ({ world, user }) =>
  ok(Math.floor(storeOf(world, user).score / SCORE_A_MESSAGE))

export const GetAvailableSignName: Action = ({ world, user }) =>
  ok([{ signName: storeOf(world, user).storeName.slice(0, 12) }, { signName: '农资服务' }])

export const SMSTypeList: Action = () => ok(typeEntries(templateTypes))

export const GetTemplateList: Action = ({ query }) => {
  // A missing templateType is null, which Number turns into 0, so it does not stand for all types.
  const ofType = templates.filter(({ type }) => type === Number(query.get('templateType')))
  return page(
    ofType.map(template => only(template, 'id', 'templateContent', 'templateCode')),
    pagingOf(query),
  )
}

export const Confirm: Action<BulkSmsRequest> = ({ world, user, body }) => {
  // Takes the members out of the quote, so the answer carries their number but not the people
  // themselves.
  const { members, ...priced } = quote(world, user.storeId, body)
  return ok({ ...priced, sendNumbers: members.length })
}

export const SendSMSWithoutParams: Action<BulkSmsRequest> = ({ world, user, body }) => {
  sendBulkSms(world, user, body)
  return ok()
}

const ownOrders = ({ world, user }: ErpCall) => world.smsOrders.filter(({ storeId }) => storeId === user.storeId)

/** Null for a type or a state means all. */
const askedOrders = (call: ErpCall) =>
  ownOrders(call).filter(
    ({ time, messageType }) => isWithin(time, call.body) && messageType === (call.body.messageType ?? messageType),
  )

/**
 * Null and 0 both let every message through; any other state is compared by its label, because the
 * rows hold the text and not the number.
 */
const isInState = ({ stateStr }: SmsSendRecord, state: number | null) => !state || stateStr === sendStates[state]

const messagesOf = (world: World, order: SmsOrder): SmsSendRecord[] =>
  order.receivers.map(({ id, name, phone }) => {
    // With a phone stateOf tells the state of one receiver's message; SMSOrderList leaves the
    // phone out to get that of the whole order.
    const stateStr = sendStates[stateOf(world, order, phone)]
    return {
      id,
      sender: order.sender,
      sendName: order.sender,
      sendUnit: storeOf(world, order).storeName,
      receiver: `${name} ${phone}`,
      sendTime: order.time,
      stateStr,
      signName: order.signName,
      messageContent: order.content,
      remark: stateStr === '发送失败' ? '对方已关机' : '',
    }
  })

export const GetSendList: Action = call => {
  const { name = '', state } = call.body
  const messages = askedOrders(call).flatMap(order => messagesOf(call.world, order))
  // The receiver is name and phone in one text, so a part of the phone number finds a message as
  // well as a name does.
  return page(
    messages.filter(message => isInState(message, state) && `${message.sender} ${message.receiver}`.includes(name)),
    call.body,
  )
}

export const PhoneSMSById: Action = call =>
  ok(
    ownOrders(call)
      .flatMap(order => messagesOf(call.world, order))
      .find(({ id }) => id === call.body.id),
  )

export const SMSOrderList: Action = call => {
  const { orderNo = '', state } = call.body
  const rows = askedOrders(call).map(
    (order): SmsOrderRecord => ({
      id: order.id,
      orderNo: order.id,
      sendTime: order.time,
      stateStr: sendStates[stateOf(call.world, order)],
      messageContent: order.content,
      sendNumbers: order.receivers.length,
      score: order.score,
    }),
  )
  // The order's id doubles as its orderNo, so searching the id is searching the number shown.
  return page(
    rows.filter(row => isInState(row, state) && row.id.includes(orderNo)),
    call.body,
  )
}

export const SMSOrderById: Action = call => {
  const order = ownOrders(call).find(({ id }) => id === call.body.orderId)
  // An unknown order, or one of another store, gives an empty page and no refusal.
  return page(order ? messagesOf(call.world, order) : [], call.body)
}
