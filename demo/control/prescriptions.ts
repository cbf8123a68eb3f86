/*
 * Adds a prescription to the head store, dated by the world's clock unless the record brings its
 * own `createDate`.
 */
import type { PrescriptionRecord } from '../../src/sale/prescription/records'
import { addPrescription } from '../ledger/prescriptions'
import { HEAD } from '../ledger/stores'
import type { World } from '../ledger/world'

export function prescribe(world: World, record: PrescriptionRecord) {
  addPrescription(world, HEAD, { createDate: world.now(), ...record })
}
