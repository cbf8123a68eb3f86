import { type Action, ok } from '../erp'
import { sendCode } from '../sms'

export const SendSMSWithParams: Action = ({ world, body }) => {
  sendCode(world, body)
  return ok()
}
