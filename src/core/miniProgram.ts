import { host } from './host'
import { mallAppId } from './settings'
import { toast } from './tell'

/** Opens a page of one of our mini-programs, which only the host can do. */
export function openMiniProgram(path: string, originalId: string) {
  const bridge = host()
  if (bridge?.openMiniProgram) bridge.openMiniProgram(path, mallAppId, originalId)
  else toast('请在手机应用中打开')
}
