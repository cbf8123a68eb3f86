import { type Action, ok } from '../erp'
import { sendCode } from '../ledger/sms'

export const SendSMSWithParams: Action = ({ world, body }) => {
  sendCode(world, body)
  return ok()
}
