import type { Seed } from './world'

declare module './world' {
  interface World {
    deviceRefused: boolean
    /** What the version service offers; null for nothing newer. */
    newerVersion: string | null
  }
}

export const seed: Seed = { deviceRefused: () => false, newerVersion: () => null }
