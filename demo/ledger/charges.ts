import type { Seed } from './world'

declare module './world' {
  interface World {
    /** Payment codes that were charged, by the order they pay for, and how often somebody asked since. */
    charges: Map<string, { code: string; asked: number }>
  }
}

export const seed: Seed = { charges: () => new Map() }

/** The first digits of a payment code tell whose it is. */
export const payTypeOf = (code: string) => (code.startsWith('1') ? '微信' : '支付宝')
