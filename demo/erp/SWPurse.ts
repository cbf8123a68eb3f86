/*
 * Shows the purse of the user's unit and a filtered, paged history of its movements.
 */
import type { PurseHistoryRow } from '../../src/recycling/records'
import { type Action, ok, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { EXPENSE, movementsOf, OTHER_INCOME, purseOf } from '../ledger/recyclingPurses'
import { unitOf } from '../ledger/units'

export const GetDetail: Action = ({ world, user }) => ok(purseOf(world, unitOf(world, user).id))

/** The newest first. Who asks for incomes gets both kinds. */
export const GetPurseHistoryPageList: Action = ({ world, user, body }) => {
  // A `purseType` of null lets all movements pass; otherwise the comparison just asks whether both
  // sides are expenses. The movement's name is answered as `remark` for other income and as
  // `grantTypeName` for the rest.
  const rows = movementsOf(world, unitOf(world, user).id)
    .filter(({ purseType }) => body.purseType === null || (purseType === EXPENSE) === (body.purseType === EXPENSE))
    .filter(({ time, name }) => isWithin(time, body) && name.includes(body.keyword.trim()))
    .map(
      ({ id, purseType, name, money, time }): PurseHistoryRow => ({
        ...{ id, purseType, money, orderTime: time },
        ...(purseType === OTHER_INCOME ? { remark: name } : { grantTypeName: name }),
      }),
    )
  return page(rows.reverse(), body)
}
