/*
 * Keeps a store's suppliers, with their balances, purchase totals and bindings to platform stores.
 * Single adding, adding a list and updating all go through `write`, so the rules for bindings and
 * kinds live in one place. Lookups pass the user's store along, and deleting only marks a
 * supplier.
 */
import { regionText } from '../../src/core/regions/regionFields'
import { DIRECT_LINK, type SupplierRecord } from '../../src/suppliers/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { sumOf } from '../ledger/amounts'
import { doneDocuments } from '../ledger/documents'
import { boundStore } from '../ledger/platform'
import { describeSupplier, newSupplier, type Supplier, supplierOf, suppliersOf } from '../ledger/suppliers'
import { refuse } from '../refuse'

const named = (supplier: Supplier) => ({ ...only(supplier, 'id', 'phone'), supplierName: supplier.name })
/**
 * Region and address run together without a separator. `Get` searches in this whole text, so a
 * search can span the two.
 */
const addressOf = ({ region, address }: Supplier) => regionText(region) + address

export const GetAllSupplierNameWithBalanceList: Action = ({ world, user }) =>
  ok(
    suppliersOf(world, user.storeId).map(supplier => ({
      ...named(supplier),
      ...only(supplier, 'contactName', 'accountAmount'),
      storeSupplierAddress: addressOf(supplier),
    })),
  )

/** The one that was changed last comes first. */
export const Get: Action = ({ world, user, body }) => {
  // Fetched once and then summed for each supplier by `partnerId`: purchases of 100 and 50 from
  // this supplier and 70 from another give 150.
  const purchases = doneDocuments(world, user.storeId, 'purchase')
  // The filters have made a new array, so sorting in place does not change the stored order.
  const rows = suppliersOf(world, user.storeId)
    .filter(({ name }) => name.includes(body.supplierName ?? ''))
    .filter(supplier => addressOf(supplier).includes(body.addressString ?? ''))
    .sort((a, b) => b.time.localeCompare(a.time))
    .map(supplier => ({
      ...named(supplier),
      hasBindStore: supplier.boundStore !== undefined,
      bindStoreName: supplier.boundStore?.name,
      isLookGoods: supplier.isLookGoods,
      totalConsumptionAmount: sumOf(purchases, ({ partnerId, total }) => (partnerId === supplier.id ? total : 0)),
      updateTimeString: supplier.time,
    }))
  return page(rows, body)
}

export const GetUpdateSupplierBySupplierId: Action = ({ world, user, query }) => {
  const supplier = supplierOf(world, user.storeId, query.get('supplierId'))
  return ok({
    supplierName: supplier.name,
    ...only(supplier, 'phone', 'contactName', 'address', 'enterpriseCreditCode', 'businessLicense'),
    ...only(supplier, 'sourceType', 'bindState', 'isLookGoods'),
    ...supplier.region,
    storeId: supplier.boundStore?.id,
    // The shop's own stores have none.
    storeSaleType: world.platformStores.find(({ id }) => id === supplier.boundStore?.id)?.storeSaleType,
  })
}

/**
 * Any part of a record may be missing, which is why `write` has a rule for each field it sets
 * itself.
 */
type Said = Partial<SupplierRecord> & { sourceId?: string | null }

/** An empty `storeId` ends no binding, and a direct link stays one whatever kind is sent. */
function write({ world }: ErpCall, supplier: Supplier, said: Said) {
  describeSupplier(world, supplier, said)
  if (said.storeId) supplier.boundStore = boundStore(world, said.storeId)
  // A kind that is not sent is cleared, whereas the `sourceId` below keeps its old value when none
  // comes.
  if (supplier.sourceType !== DIRECT_LINK) supplier.sourceType = said.sourceType ?? undefined
  supplier.sourceId = said.sourceId ?? supplier.sourceId
}

function add(call: ErpCall, said: Said) {
  // Starts blank and is filled by `write`. The push comes last, so a call that is refused while
  // writing leaves no half-filled supplier in the list.
  const supplier = newSupplier(call.world.newId('s-'), '', '', { storeId: call.user.storeId })
  write(call, supplier, said)
  call.world.suppliers.push(supplier)
}

export const Add: Action<Said> = call => {
  add(call, call.body)
  return ok()
}

/** Skips whom the store has already, by name or by phone. */
export const AddList: Action<Said[]> = call => {
  for (const said of call.body) {
    // The list is read again for each entry, so one added a moment ago counts too: two entries of
    // the same name give one supplier. Phones are compared only if the known supplier has one;
    // otherwise two without a phone would be taken for the same.
    const isHeld = suppliersOf(call.world, call.user.storeId).some(
      ({ name, phone }) => name === said.supplierName || (phone && phone === said.phone),
    )
    // An entry without a name is passed over and not refused, so the rest of the list still gets
    // in.
    if (said.supplierName && !isHeld) add(call, said)
  }
  return ok()
}

export const Update: Action<Said> = call => {
  write(call, supplierOf(call.world, call.user.storeId, call.body.id), call.body)
  return ok()
}

export const Delete: Action = ({ world, user, query }) => {
  const supplier = supplierOf(world, user.storeId, query.get('supplierId'))
  // An open balance of either sign blocks the deletion.
  if (supplier.accountAmount !== 0) refuse('该供应商的账款尚未结清，不能删除')
  // The record stays in `world.suppliers`, as purchases refer to it by `partnerId`.
  supplier.isDeleted = true
  return ok()
}

export const SetIsLookGoods: Action = ({ world, user, query }) => {
  // Exactly "true" switches it on; another text, or none, switches it off.
  supplierOf(world, user.storeId, query.get('id')).isLookGoods = query.get('islookgoods') === 'true'
  return ok()
}
