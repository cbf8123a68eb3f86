import { isAddress } from '../goods/scan/scan'
import { inTurn } from './inTurn'

/**
 * The pieces that are scanned for the goods of a picker whose lines keep no labels. A barcode is a further piece each
 * time, a label that is read again is not.
 */
export function scannedPieces() {
  const labels = new Set<string>()
  const waiting = new Map<string, number>()
  return {
    add(goods: string, code: string) {
      if (labels.has(code)) return
      if (isAddress(code)) labels.add(code)
      waiting.set(goods, (waiting.get(goods) ?? 0) + 1)
    },

    /** Asks for a goods with the pieces that wait for it, and once more for those that are read meanwhile. */
    ask: (goods: string, ask: (pieces: number) => Promise<unknown>) =>
      inTurn(goods, async () => {
        do {
          const pieces = waiting.get(goods) ?? 0
          waiting.delete(goods)
          await ask(pieces)
        } while (waiting.has(goods))
      }),
  }
}
