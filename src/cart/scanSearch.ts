import { cutToAddress, isTraceAddress } from '../goods/scan/scan'
import { checkTraceCode, getUUID, tellUnknownCode } from '../goods/scan/traceCode'
import { isAsking } from './inTurn'

/**
 * The text under which a picker searches for a scan: a traceability address stands for its goods, any other
 * code for itself. Undefined for an address that the goods base doesn't know. The checks run beside it and only warn.
 */
export async function searchTextOf(code: string, text: string): Promise<string | undefined> {
  if (!isTraceAddress(code, cutToAddress(text))) return code
  checkTraceCode(code)
  return getUUID(code)
}

/** The only goods that a scan has found is asked for at once. */
export async function askForHit<Row>(hits: Row[] | undefined, ask: (hit: Row) => unknown) {
  if (hits?.length === 1) await ask(hits[0])
  else if (isAsking()) tellUnknownCode()
}
