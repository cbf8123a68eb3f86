import { kept } from '../core/keys'
import { filingConfig } from '../core/settings'

/** The filing service of the first region that contains the store's; false without one. */
export const isShowFilingButton = () =>
  filingConfig.find(({ code }) => kept.cookieUserInfo.get()?.regionIdStr?.startsWith(code)) ?? false
