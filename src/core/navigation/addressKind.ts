/** What an address from outside (a menu, a scan, a push message, an advert) leads to; undefined for what is opened nowhere. */
export function addressKind(address: string): 'page' | 'site' | undefined {
  if (/^https?:\/\/[^/]/i.test(address)) return 'site'
  return /^(#?\.?\/)?[\w-]+(\.html)?(\?|$)/.test(address) ? 'page' : undefined
}
