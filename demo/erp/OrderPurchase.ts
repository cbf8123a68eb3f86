/*
 * Books purchases, puts goods into catalogues, and lists, shows and cancels purchase documents.
 * Booking and copying are left to the ledger, while shared answer helpers find the documents and
 * describe the supplier. The list row and the detail both take their state and payment fields from
 * `stateOf`, so the two views agree.
 */
import type { CancelRequest, PurchaseDocumentInfo, PurchaseDocumentRow } from '../../src/documents/records'
import type { GoodsAddBody } from '../../src/goods/creation/goodsAdd'
import type { PurchaseOrderRequest } from '../../src/stock/buying/purchaseOrder'
import { type Action, type ErpCall, ok, page } from '../erp'
import { yuan } from '../ledger/amounts'
import type { TradeDocument } from '../ledger/documents'
import { adoptGoods, createGoods, type GoodsCopy } from '../ledger/goods'
import { memberFor } from '../ledger/market'
import { bookPurchase } from '../ledger/purchases'
import { refuse } from '../refuse'
import { cancel, listedDocuments, ownDocument, qrUrlOf, shownDocument } from './answers/documents'
import { supplierLine, supplierRow, supplierSide } from './answers/supplierDocuments'

export const Add: Action<PurchaseOrderRequest> = ({ world, user, body }) => {
  const document = bookPurchase(world, user, body)
  return ok({ qrUrl: qrUrlOf(document) }, { dataExtend: document.orderNo })
}

interface CopyRequest {
  goods: GoodsCopy
  targetStoreId: string
}

/** Into the own catalogue, or into that of a bound member. */
function addCopy({ world, user }: ErpCall, { goods, targetStoreId }: CopyRequest) {
  // The member lookup comes before the copy, so a refused target leaves its catalogue as it was.
  if (targetStoreId !== user.storeId) memberFor(world, user.storeId, targetStoreId)
  return adoptGoods(world, targetStoreId, goods)
}

export const GoodsAdd: Action<{ goods: GoodsAddBody } | CopyRequest> = call => {
  const { world, user, body } = call
  // The presence of the key, not its value, decides: a request naming a target store copies goods,
  // the other form creates them in the asker's own store.
  return ok('targetStoreId' in body ? addCopy(call, body) : createGoods(world, user.storeId, body.goods))
}

/**
 * Copies are made in the order of the request, each with its own target check, and answered in
 * that order.
 */
export const MoreGoodsAdd: Action<CopyRequest[]> = call => ok(call.body.map(request => addCopy(call, request)))

/**
 * Any state but 'cancelled' counts as 1. The change is added back to show what was handed over:
 * 100 paid and 20 change give 120.
 */
const stateOf = ({ state, onlineOrderId, total, paid, change }: TradeDocument) => ({
  orderState: state === 'cancelled' ? 2 : 1,
  onlineOrderId,
  payAmount: total,
  actualPayAmount: yuan(paid + change),
})

export const List: Action = call =>
  page(
    listedDocuments(call, 'purchase').map(
      (document): PurchaseDocumentRow => ({ ...supplierRow(call.world, document), ...stateOf(document) }),
    ),
    call.body,
  )

export const Info: Action = call => {
  const { world, query } = call
  const document = shownDocument(call, 'purchase', query.get('id'))
  // The total is stored after the discount, so 95 with a discount of 5 shows as 100 before it.
  // `uppaidAmount` is negative for a debt: no change and a debt of 30 give -30. The expiry dates
  // come from the first lot, so a line must have at least one.
  const info: PurchaseDocumentInfo = {
    ...supplierSide(world, document),
    ...stateOf(document),
    totalAmount: yuan(document.total + document.discount),
    totalDiscountAmount: document.discount,
    accountDeductibleAmount: document.deduction,
    uppaidAmount: yuan(document.change - document.debt),
    purchaseGoods: document.lines.map(line => ({
      ...supplierLine(world, line),
      goodsPurchasePrice: line.price,
      expirationStartDate: line.lots[0].productionDate,
      expirationEndDate: line.lots[0].expiryDate,
    })),
  }
  return ok(info)
}

export const Cancel: Action<CancelRequest> = call =>
  ownDocument(call, 'purchase', call.body.id).onlineOrderId ? refuse('线上订单不能撤销') : cancel('purchase')(call)
