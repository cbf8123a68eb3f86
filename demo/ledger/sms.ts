import { refuse } from '../refuse'
import type { World } from './world'

/** The code in every SMS of the demo world. */
const CODE = '1234'

/** A code is good only for the purpose that it was sent for. */
export const smsPurposes = { dataReset: 3, newClerk: 4, bindPartner: 7, bindBranch: 14, pointsOrder: 15 }

/** What a phone number's request code is made of. */
export const requestPiece = (phone: string) => phone.split('').reverse().join('')

export function sendCode(world: World, body: { phone: string; phoneCode?: string; sendType: number }) {
  if (!body.phone) refuse('手机号码不能为空')
  const needsRequestCode = body.sendType !== smsPurposes.pointsOrder
  if (needsRequestCode && body.phoneCode !== `demo-${requestPiece(body.phone)}`) refuse('请求无效，请刷新后重试')
  world.sent.push({ to: 'sms', body: { phone: body.phone, sendType: body.sendType, code: CODE } })
}

/** Refuses a code that the phone was not sent, or not for the purpose `sendType`. */
export function checkCode(world: World, phone: string, code: string, sendType?: number) {
  const sent = world.sent.some(
    ({ to, body }) => to === 'sms' && body.phone === phone && (!sendType || body.sendType === sendType),
  )
  if (!sent || code !== CODE) refuse('验证码错误')
}
