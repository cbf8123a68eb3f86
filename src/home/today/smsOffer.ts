import { accountKeys } from '../../account/keys'
import { kept } from '../../core/keys'
import { $http } from '../../core/servers/server'
import { SMSNotificationAuthorizationText, showSMSNotificationAuthorization } from '../../core/settings'
import { confirm, lostMsg, success } from '../../core/tell'

/** Offers a store text messages to its buyers, once after each sign-in by hand. */
export async function offerSmsNotice() {
  if (!showSMSNotificationAuthorization || !accountKeys.toLogin.get() || kept.cookieUserInfo.get()?.isMsgStore) return
  accountKeys.toLogin.remove()
  if (!(await confirm(SMSNotificationAuthorizationText, { ok: '确认' }))) return
  await $http({ url: '/Api/RetailSalesOrder/MsgStoreAdd', loading: true, lostMsg })
  success('授权成功')
}
