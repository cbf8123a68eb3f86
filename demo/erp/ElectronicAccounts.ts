/*
 * Builds, lists and deletes the electronic ledgers of the user's store. A ledger is a record in
 * world.electronicLedgers and a file in world.objects, tied by the file name in the record; the
 * list turns that name into a full address.
 */
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { buildLedger, type ElectronicLedger } from '../ledger/electronicLedgers'
import { refuse } from '../refuse'

const ledgersOf = ({ world, user }: ErpCall) =>
  world.electronicLedgers.filter(({ storeId }) => storeId === user.storeId)

export const ElectronicAccountList: Action = call =>
  page(
    ledgersOf(call)
      .filter(({ type }) => type === call.body.type)
      .map(ledger => ({
        ...only(ledger, 'id', 'title', 'type', 'createName', 'createTimeStr'),
        url: `${call.origin}/demo/bucket/${ledger.file}`,
      })),
    call.body,
  )

/**
 * The type is fixed when the action is made, 1 for purchases and 2 for sales, and is not read from
 * the body.
 */
const add =
  (type: ElectronicLedger['type']): Action =>
  ({ world, user, body }) =>
    ok(buildLedger(world, user, type, body))

export const PurchaseElectronicAccountsAdd = add(1)
export const SalesElectronicAccountsAdd = add(2)

export const Delete: Action = call => {
  const { world, query } = call
  const ledger = ledgersOf(call).find(({ id }) => id === query.get('id')) ?? refuse('台账不存在')
  world.electronicLedgers = world.electronicLedgers.filter(other => other !== ledger)
  // The file goes with its record, which held its name.
  world.objects.delete(ledger.file)
  return ok()
}
