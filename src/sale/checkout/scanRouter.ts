import { wait } from '../../core/visit'
import { cutToAddress, isTraceAddress } from '../../goods/scan'
import { checkTraceCode, getUUID } from '../../goods/traceCode'

/**
 * The text under which the picker finds what was scanned at a checkout: a traceability address stands
 * for its goods, any other code for itself. A warning of such an address is left time to be read.
 */
export async function goodsTextOf(code: string, scanned = code): Promise<string> {
  if (!isTraceAddress(code, cutToAddress(scanned))) return code
  if (await checkTraceCode(code)) await wait(2000)
  return (await getUUID(code)) ?? code
}
