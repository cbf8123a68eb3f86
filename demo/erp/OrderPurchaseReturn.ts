/*
 * Books returns of goods to a supplier, then lists and shows them. A request is translated into
 * the ledger's own field names before booking, and documents are translated back into the client's
 * names for the answers. Supplier fields come from helpers shared with the other supplier
 * documents.
 */
import type { PurchaseReturnRequest } from '../../src/documents/purchaseReturns/request'
import type { PurchaseReturnDocumentInfo, PurchaseReturnDocumentRow } from '../../src/documents/records'
import { type Action, ok, page } from '../erp'
import { isKeptOnAccount } from '../ledger/documents'
import { bookPurchaseReturn } from '../ledger/returns'
import { supplierOf } from '../ledger/suppliers'
import { listedDocuments, qrUrlOf, refundOf, shownDocument } from './answers/documents'
import { supplierLine, supplierRow, supplierSide } from './answers/supplierDocuments'

export const Add: Action<PurchaseReturnRequest> = ({ world, user, body }) => {
  // The supplier is looked up in the asker's own store. `slice(0, 19)` keeps a time of the form
  // yyyy-MM-dd HH:mm:ss up to the seconds and cuts off fractions or a zone. The total is the
  // amount sent, not a sum over the lines made here.
  const document = bookPurchaseReturn(world, user, supplierOf(world, user.storeId, body.storeSupplierId), {
    lines: body.returnGoods.map(({ goodsId, wareHouseId, quantity, goodsReturnPrice }) => ({
      goodsId,
      wareHouseId,
      count: quantity,
      price: goodsReturnPrice,
    })),
    refund: refundOf(body.refundMethod),
    time: body.orderTime.slice(0, 19),
    total: body.actualAmount,
    remark: body.remark,
  })
  return ok({ qrUrl: qrUrlOf(document) }, { dataExtend: document.orderNo })
}

export const List: Action = call =>
  page(
    listedDocuments(call, 'purchaseReturn').map(
      (document): PurchaseReturnDocumentRow => ({ ...supplierRow(call.world, document), actualAmount: document.total }),
    ),
    call.body,
  )

export const Info: Action = call => {
  const { world, query } = call
  const document = shownDocument(call, 'purchaseReturn', query.get('id'))
  // `listPrice` and `price` are kept apart, and the line sum is the booked `amount` rather than a
  // fresh product, so it shows what was recorded.
  const info: PurchaseReturnDocumentInfo = {
    ...supplierSide(world, document),
    totalAmount: document.total,
    returnAmount: document.total,
    refundMethodName: isKeptOnAccount(document) ? '账户预留' : '现金退款',
    purchaseReturnGoods: document.lines.map(line => ({
      ...supplierLine(world, line),
      goodsPurchasePrice: line.listPrice,
      goodsRetrunPrice: line.price,
      goodsSumPrice: line.amount,
    })),
  }
  return ok(info)
}
