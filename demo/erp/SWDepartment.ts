/*
 * Answers with the recycling unit of the signed-in user, saves changes to it and gives its code.
 * Reading goes through `findUnit`, saving through `keepUnit`, and `unitCode` works on what
 * `unitOf` returns.
 */
import type { RecyclingPointRecord } from '../../src/account/records'
import { regionOf } from '../../src/core/regions/regionFields'
import { type Action, ok, only } from '../erp'
import { findUnit, keepUnit, unitCode, unitOf } from '../ledger/units'

export const GetByUserId: Action = ({ world, user }) => {
  // Without a unit the `&&` below stops before the spreads, and the empty value itself is
  // answered.
  const unit = findUnit(world, user)
  return ok(
    unit && {
      ...only(unit, 'id', 'name', 'legalPersonName', 'contactInformation', 'description', 'type', 'subTag'),
      ...only(unit, 'address', 'longitude', 'latitude'),
      ...regionOf(unit),
    },
  )
}

export const Add: Action<RecyclingPointRecord> = ({ world, user, body }) => {
  keepUnit(world, user, body)
  return ok()
}

export const Update = Add

export const GetDepartmentId: Action = ({ world, user }) => ok(unitCode(unitOf(world, user)))
