/** The users of the farmers' app. */
import type { Seed } from './world'

/**
 * Fills world.farmerUsers with three fixed users, whose ids and phone numbers end in their
 * position, counted from 1.
 */
declare module './world' {
  interface World {
    farmerUsers: { id: string; userName: string; phone: string }[]
  }
}

export const seed: Seed = {
  farmerUsers: () =>
    ['陈大山', '孙桂芳', '周永福'].map((userName, index) => ({
      id: `farmer-${index + 1}`,
      userName,
      phone: `1390000000${index + 1}`,
    })),
}
