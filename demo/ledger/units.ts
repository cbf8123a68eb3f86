/** The units with which stores take part in the recycling and the farm-film programme. None has one before its form was saved. */
import type { Seed } from './world'

export interface Unit {
  id: string
  storeId: string
}

declare module './world' {
  interface World {
    units: Unit[]
  }
}

export const seed: Seed = { units: () => [] }
