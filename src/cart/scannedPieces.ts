import { isAddress } from '../goods/scan/scan'
import { inTurn } from './inTurn'

/**
 * The pieces that are scanned for the goods of a picker whose lines keep no labels. A barcode is a further piece each
 * time, a label that is read again is not.
 */
export function scannedPieces() {
  /** Each with its goods. */
  const labels = new Map<string, string>()
  const waiting = new Map<string, string[]>()
  return {
    add(goods: string, code: string) {
      if (labels.has(code)) return
      if (isAddress(code)) labels.set(code, goods)
      waiting.set(goods, [...(waiting.get(goods) ?? []), code])
    },

    /** Goods that were taken out of the cart may be scanned anew. */
    forget(gone: string[]) {
      for (const [code, goods] of labels) if (gone.includes(goods)) labels.delete(code)
    },

    /**
     * Asks for a goods with the pieces that wait for it, and once more for those that are read meanwhile. `ask` tells
     * whether they were taken: those that were put back may be scanned again.
     */
    ask: (goods: string, ask: (pieces: number) => Promise<boolean>) =>
      inTurn(goods, async () => {
        do {
          const codes = waiting.get(goods) ?? []
          waiting.delete(goods)
          if (!(await ask(codes.length))) for (const code of codes) labels.delete(code)
        } while (waiting.has(goods))
      }),
  }
}
