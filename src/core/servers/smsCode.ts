/** Codes that are sent to a phone by SMS: whoever types one has that phone in his hand. */
import { isPhone } from '../input/patterns'
import { erpSourceType, phoneCodeTemplate } from '../settings'
import { lostMsg, toast } from '../tell'
import { $http, Lost, orElse } from './server'

/** What an SMS code is for. */
export const SmsSendType = {
  signIn: 1,
  changePhone: 2,
  dataReset: 3,
  newClerk: 4,
  bindPartner: 7,
  bindBranch: 14,
  pointsOrder: 15,
}

/**
 * The request code without which the server sends no SMS to this number: a template of ours with the
 * piece that the server gives for it. Empty for what is no mobile number.
 */
async function getPhoneCode(phone: string): Promise<string> {
  if (!phoneCodeTemplate || !isPhone(phone)) return ''
  const url = `/api/erp/GetPhoneCode?phone=${phone}`
  const answer = await $http<string>({ url, data: { phone }, showMsg: false }).catch(orElse(undefined))
  return answer?.data ? phoneCodeTemplate.split('{piece}').join(answer.data) : ''
}

/** The request code for a page that cannot go on without it. Its lack is told, and fails like a lost request. */
export async function needPhoneCode(phone: string): Promise<string> {
  const phoneCode = await getPhoneCode(phone)
  if (phoneCode) return phoneCode
  toast(lostMsg)
  throw new Lost()
}

/** Has a code sent to a phone. Fails when none was sent; the user has been told. */
export async function sendSmsCode(phone: string, sendType: number, url = '/api/erp/SendPhoneMsg') {
  const data = { phoneCode: await needPhoneCode(phone), phone, sendType, soureType: erpSourceType }
  await $http({ url, data, loading: true, lostMsg })
}
