/** Which device this is, as the ERP server wants to know it. */

import { kept } from '../keys'
import { clientToken, isProjectVk } from '../settings'
import { device, host, useD2 } from './host'

/** Serial and number of the device; empty until it may be asked. */
export let erpDeviceSN = ''
export let erpDeviceNo = ''

/** Whether the shop may ask which device this is: the regional edition always, others once the privacy terms are agreed. */
export const mayKnowDevice = () => isProjectVk || kept.agreePrivacy.get() === true

/** Asks the host which device this is. On the payment terminal the privacy terms are agreed by themselves. */
export function readDeviceIdentity() {
  if (device() === 'paymentTerminal') kept.agreePrivacy.set(true)
  const bridge = host()
  if (!bridge || erpDeviceSN || !mayKnowDevice()) return
  const brand = useD2 ? 'SUNMI_D2' : bridge.getPinpai()
  erpDeviceSN = bridge.getSN()
  erpDeviceNo = encodeURIComponent([bridge.getIMEI(), bridge.getBanben(), brand, erpDeviceSN].join('#'))
}

/** Sent with every call to a server that knows the session, and to the services of the shop's makers. */
export const clientHeaders = (): Record<string, string> => ({
  clientUrl: encodeURI(location.href),
  clientUrlName: encodeURIComponent(document.title),
  clientDeviceNo: erpDeviceNo,
  clientSourceType: 'moblie',
  clientDeviceSN: erpDeviceSN,
  clientToken,
  clientPlatformCode: 'P_ERP_UI',
  VersionsType: isProjectVk ? '2' : '1',
  userIp: host()?.GetIp?.() || '0.0.0.0',
})
