/*
 * Books a store's income and keeps the types it is filed under. Booking goes from the paid
 * collection to its pay type and on to `bookIncome`; `incomeRecord` then shapes the result as it
 * does the rows of the list.
 */
import type { IncomeRecord, StoreIncomeRequest } from '../../src/money/income/records'
import { type Action, ok, page } from '../erp'
import { numberOf, sumOf } from '../ledger/amounts'
import { payTypeOf } from '../ledger/charges'
import { paidCollection } from '../ledger/collections'
import { isWithin } from '../ledger/documents'
import { bookIncome, freeTypeName, type Income, incomeTypesOf, ownIncomeType } from '../ledger/incomes'

export const GetIncomeTypeList: Action = ({ world, user }) => {
  // A type without a `storeId` belongs to no single store and is marked `isAll`.
  const types = incomeTypesOf(world, user.storeId).map(({ id, name, storeId }) => ({ id, name, isAll: !storeId }))
  return ok(types, { totalCount: types.length })
}

export const AddIncomeType: Action = ({ world, user: { storeId }, body }) => {
  world.incomeTypes.push({ id: world.newId('income-type-'), name: freeTypeName(world, storeId, body.name), storeId })
  return ok()
}

export const UpdateIncomeType: Action = ({ world, user: { storeId }, body }) => {
  ownIncomeType(world, storeId, body.id).name = freeTypeName(world, storeId, body.name)
  return ok()
}

export const DeleteIncomeType: Action = ({ world, user, query }) => {
  const type = ownIncomeType(world, user.storeId, query.get('id'))
  world.incomeTypes = world.incomeTypes.filter(other => other !== type)
  return ok()
}

/**
 * The name is read from the income itself and not looked up by type, so a row still has one after
 * its type is deleted.
 */
const incomeRecord = ({ id, typeName, amount, remark, clerkName, time }: Income): IncomeRecord => ({
  id,
  incomeName: typeName,
  amount,
  remark,
  createName: clerkName,
  createTime: time,
})

export const Add: Action<StoreIncomeRequest> = ({
  world,
  user,
  body: { id, incomeId, incomeName, remark, ...body },
}) => {
  const amount = numberOf(body.amount)
  // The pay type comes from the collection found by `id` and amount, not from the request. The
  // same `id` is then handed to `bookIncome`.
  const payType = payTypeOf(paidCollection(world, user.storeId, id, amount).code)
  return ok(
    incomeRecord(bookIncome(world, user, { id, typeId: incomeId, typeName: incomeName, amount, payType, remark })),
  )
}

export const GetIncomeList: Action = ({ world, user, body }) => {
  const found = world.incomes
    .filter(
      ({ storeId, time }) => storeId === user.storeId && isWithin(time, { startTime: body.bTime, endTime: body.eTime }),
    )
    .filter(({ typeId }) => !body.incomeId || typeId === body.incomeId)
  // The sum covers what the filters found and not just the page: incomes of 10, 20 and 30 give 60
  // even on a page of one row. `found` is a filtered copy, so reversing it does not disturb
  // `world.incomes`.
  return page(
    found.reverse().map(incomeRecord),
    body,
    sumOf(found, income => income.amount),
  )
}
