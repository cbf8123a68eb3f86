import { cutToAddress, isAddress, isTraceAddress } from '../goods/scan/scan'
import { checkTraceCode, getUUID } from '../goods/scan/traceCode'

/**
 * The text under which a picker searches for a scan: a traceability address stands for its goods, any other
 * code for itself. Undefined for an address that the goods base doesn't know. The checks run beside it and only warn.
 */
export async function searchTextOf(code: string, text: string): Promise<string | undefined> {
  if (!isTraceAddress(code, cutToAddress(text))) return code
  checkTraceCode(code)
  return getUUID(code)
}

/**
 * For a picker whose lines keep no labels: tells whether a code stands for a further piece of its goods. A barcode does
 * each time, a label that is read again does not.
 */
export function pieceCounter() {
  const labels = new Set<string>()
  return (code: string) => {
    const isFurther = !labels.has(code)
    if (isAddress(code)) labels.add(code)
    return isFurther
  }
}
