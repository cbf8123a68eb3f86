import { isLookupCode } from '../../recycling/trace/traceCodes'

/** What a scan on the home page names: a web address, which may stand behind other text, or a packaging trace code. */
export function readHomeScan(text: string): { address: string } | { traceCode: string } | undefined {
  const address = text.match(/https?:\/\/\S+/i)?.[0]
  if (address) return { address }
  return isLookupCode(text) ? { traceCode: text } : undefined
}
