/*
 * Writes a new contact phone into the head store's own record.
 */
import { HEAD, storeOf } from '../ledger/stores'
import type { World } from '../ledger/world'

export function storePhone(world: World, { phone }: { phone: string }) {
  storeOf(world, { storeId: HEAD }).contactInformation = phone
}
