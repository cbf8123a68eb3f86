/** Texts that a store sends to its members, paid for with its score. */
import type { BulkSmsRequest } from '../../src/messages/records'
import { GREETING, OPT_OUT } from '../../src/messages/sms/composition'
import { refuse } from '../refuse'
import { membersOf } from './members'
import { changeScore, changeTypes } from './storeScore'
import { HEAD, storeOf } from './stores'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

/**
 * The receivers' names and phones are written down at sending, so later changes to a member don't
 * alter an old order. content includes the signature.
 */
export interface SmsOrder {
  id: string
  storeId: string
  sender: string
  time: string
  messageType: number
  signName: string
  content: string
  score: number
  receivers: { id: string; name: string; phone: string }[]
}

declare module './world' {
  interface World {
    /** The newest first. */
    smsOrders: SmsOrder[]
  }
}

export const seed: Seed = { smsOrders: () => [] }

export const SCORE_A_MESSAGE = 10
const ONE_MESSAGE = 70
/**
 * The messageType of an order whose template id is missing or unknown. The fifth group of
 * templateTexts has the same number.
 */
const OWN_TEXT = 5

const templateTexts = [
  ['本店春耕备货活动开始，复合肥、种子均有优惠，欢迎到店选购。', '本周会员日，到店购物积分加倍。'],
  ['您有一张满200元减20元的优惠券，本月内到店出示本短信即可使用。'],
  ['新春将至，祝您阖家幸福，来年五谷丰登！', '中秋佳节，祝您团圆美满，丰收在望！'],
  ['本店新到一批水稻良种，数量有限，欢迎到店了解。'],
  ['近期多雨，病害容易流行，请及时查田，抢晴防治。'],
]

/**
 * Ids, codes and types come from the places in templateTexts: the second text of the first group
 * is template-1-2, SMS_102, type 1. Reordering the texts would give them other ids.
 */
export const templates = templateTexts.flatMap((texts, kind) =>
  texts.map((templateContent, place) => ({
    id: `template-${kind + 1}-${place + 1}`,
    templateCode: `SMS_${kind + 1}0${place + 1}`,
    templateContent,
    type: kind + 1,
  })),
)

export const reachableMembers = (world: World, storeId: string) =>
  membersOf(world, storeId).filter(({ phone }) => phone)

/**
 * Works out receivers and price without changing anything; sendBulkSms charges by the same
 * figures. Numbers that belong to no member of the store are dropped, and without isAll a missing
 * phoneNumbers leaves nobody, which is refused.
 */
export function quote(world: World, storeId: string, { isAll, phoneNumbers, signName, content }: BulkSmsRequest) {
  const members = reachableMembers(world, storeId).filter(({ phone }) => isAll || phoneNumbers?.includes(phone))
  if (members.length === 0) refuse('没有可以发送的会员')
  if (!signName || !content) refuse('短信签名和内容不能为空')
  const whole = `【${signName}】${content}`
  // The signature and its brackets count towards the 70 characters; anything longer costs two
  // messages, however long. With 12 members and 71 characters that makes 24 messages and a score
  // of 240.
  const smsNumbers = members.length * (whole.length > ONE_MESSAGE ? 2 : 1)
  return { members, content: whole, smsNumbers, score: smsNumbers * SCORE_A_MESSAGE }
}

export function sendBulkSms(world: World, user: User, request: BulkSmsRequest) {
  const { members, content, score } = quote(world, user.storeId, request)
  const remark = `向${members.length}位会员发送短信`
  // The score is taken before the order is stored, so a charge that throws leaves no order behind.
  changeScore(world, storeOf(world, user), { type: changeTypes.smsPromotion, score: -score, remark })
  world.smsOrders.unshift({
    id: world.newId('DX'),
    storeId: user.storeId,
    sender: user.userName,
    time: world.now(),
    messageType: templates.find(({ id }) => id === request.phoneMessageTemplateId)?.type ?? OWN_TEXT,
    signName: request.signName,
    content,
    score,
    receivers: members.map(({ name, phone }) => ({ id: world.newId('sms-'), name, phone })),
  })
}

/** The carriers report overnight. A phone that ends in 9 is switched off. */
export function stateOf(world: World, { time }: SmsOrder, phone = '') {
  // The state is worked out at each call, not stored. Only the dates are compared, so an order
  // from just before midnight changes state minutes later, and on the day of sending the phone
  // plays no part.
  if (time.slice(0, 10) === world.now().slice(0, 10)) return 1
  return phone.endsWith('9') ? 4 : 3
}

export const past: Past = (world, { daysAgo, dice, at }) => {
  // Every sixth day has an order, today included, as 0 % 6 is 0. So there are orders on both sides
  // of the date test in stateOf.
  if (daysAgo % 6 !== 0) return
  at(dice.hour(), () => {
    const { id, templateContent } = dice.one(templates)
    // Past orders go through sendBulkSms too, so the head's score pays for them as for new ones.
    sendBulkSms(world, staffOf(world, HEAD)[0], {
      content: GREETING + templateContent + OPT_OUT,
      phoneMessageTemplateId: id,
      phoneNumbers: dice.some(reachableMembers(world, HEAD), dice.between(6, 18)).map(({ phone }) => phone),
      signName: '春生农资店',
      isAll: false,
    })
  })
}
