/*
 * Exports a `test` for the edition with `SHOP_isProjectVk` set.
 */
import { edition } from './edition'

export const test = edition('regional', { SHOP_isProjectVk: 'true' })
