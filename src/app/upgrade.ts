/** The host changes the shop for a newer version; the version service says which, and hears how it went. */
import { erpDeviceSN } from '../core/host/device'
import { answerHost, host } from '../core/host/host'
import { kept } from '../core/keys'
import { postQuietly } from '../core/servers/server'
import { versionUrl } from '../core/settings'
import { appKeys } from './keys'

const ask = (action: string, more: object = {}) =>
  postQuietly<{ code?: number; Code?: number; data?: string; Data?: string }>(
    `${versionUrl}/Api/V1/vs/UserVersions/${action}`,
    {
      PlatformCode: 'P_ERP_UI',
      Version: host()?.getAppVersion(),
      DeviceSN: erpDeviceSN,
      UserId: kept.userId.get(),
      StoreId: kept.storeId.get(),
      ...more,
    },
  )

/** Hands the version that this device should have to the host. */
export async function checkUpgrade() {
  if (!host()?.chkPatch) return
  const answer = await ask('GetUpgradeVersion')
  const version = answer?.data ?? answer?.Data
  if ((answer?.code ?? answer?.Code) === 1 && version) host()?.chkPatch?.(version)
}

answerHost('addPatchResult', result => {
  ask('UpgradeVersionResult', { Result: result })
})
// The next page asks again.
answerHost('removeUpgradeFlag', () => appKeys.isUpgrade.remove())
