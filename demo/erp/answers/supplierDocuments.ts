/** What purchases and returns to suppliers both tell. */
import type { DocumentLine, TradeDocument } from '../../ledger/documents'
import type { World } from '../../ledger/world'
import { documentHead, goodsNameList, lineGoods, qrUrlOf } from './documents'

export const supplierRow = (world: World, document: TradeDocument) => ({
  id: document.id,
  createTimeStr: document.time,
  storeSupplierName: document.partnerName,
  goodsNameList: goodsNameList(world, document),
})

/**
 * The name is the one written on the document, while phone, contact and address come from the
 * supplier's present entry.
 */
export function supplierSide(world: World, document: TradeDocument) {
  // If the supplier is not in the list, his contact details are undefined and the rest is still
  // answered.
  const supplier = world.suppliers.find(({ id }) => id === document.partnerId)
  return {
    ...documentHead(document),
    storeSupplierName: document.partnerName,
    storeSupplierPhone: supplier?.phone,
    storeSupplierContactName: supplier?.contactName,
    storeSupplierAddress: supplier?.address,
    createName: document.clerkName,
    remark: document.remark,
    qrUrl: qrUrlOf(document),
  }
}

/**
 * The quantity is the line's full count; unlike in a sale's lines, returned units are not taken
 * off. An unknown warehouse leaves its name undefined.
 */
export const supplierLine = (world: World, line: DocumentLine) => ({
  ...lineGoods(world, line),
  quantity: line.count,
  wareHouseName: world.warehouses.find(({ id }) => id === line.wareHouseId)?.warehouseName,
})
