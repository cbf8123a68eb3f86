import { host } from '../host/host'
import { toast } from '../tell'
import { open, readAddress } from './address'
import { addressKind } from './addressKind'

/**
 * Opens an address that came from outside: one of our pages, or an http(s) site. Sites never open in
 * the web view that carries the host's bridge. False for any other address, which opens nothing.
 */
export function openAddress(address: string, { inBrowser = false } = {}): boolean {
  const text = address.trim()
  const kind = addressKind(text)
  if (kind === 'page') {
    const { page, args } = readAddress(text)
    open(page, args)
  } else if (kind === 'site') openSite(text, inBrowser)
  return kind !== undefined
}

/** Leaves a file that a server has built to the system's browser. */
export function downloadFile(address?: string | null) {
  if (address && addressKind(address) === 'site') openSite(address, true)
  else toast('文件地址无效，无法下载')
}

function openSite(address: string, inBrowser: boolean) {
  const bridge = host()
  if (!bridge) window.open(address, '_blank', 'noopener,noreferrer')
  else if (bridge.openWebView && !inBrowser) bridge.openWebView(address, '加载中...')
  else bridge.openBrowser?.(address)
}
