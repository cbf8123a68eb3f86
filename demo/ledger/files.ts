import type { Seed } from './world'

declare module './world' {
  interface World {
    /** Pictures and files in object storage by name, and the access keys that may add to them. */
    objects: Map<string, { type: string; body: Buffer }>
    uploadKeys: Set<string>
  }
}

export const seed: Seed = { objects: () => new Map(), uploadKeys: () => new Set() }
