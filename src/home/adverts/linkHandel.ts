import { host } from '../../core/host/host'
import { openAddress } from '../../core/navigation/openAddress'
import { wait } from '../../core/navigation/visit'
import { appDownloadUrl } from '../../core/settings'
import type { Link } from './adverts'

/** Opens what an advert links to. */
export function linkHandel(link?: Link) {
  if (link?.to === 'address') openAddress(link.url)
  if (link?.to === 'miniProgram') host()?.openMiniProgram?.(link.url, link.appId, link.wxId)
  if (link?.to === 'app') openApp(link.url)
}

/** Nobody tells whether the other app has opened, but then this page is hidden. Else its installer is offered. */
async function openApp(url: string) {
  let wasHidden = false
  const watch = () => {
    wasHidden ||= document.hidden
  }
  document.addEventListener('visibilitychange', watch)
  setTimeout(() => document.removeEventListener('visibilitychange', watch), 1000)
  location.assign(url)
  await wait(1000)
  if (!wasHidden) openAddress(new URL(appDownloadUrl, location.href).href, { inBrowser: true })
}
