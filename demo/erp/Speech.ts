/*
 * Turns speech or text into bookkeeping documents, in one step or in two. In two steps, an order
 * is first read and noted as a speech record, and a later call books it and ties the document to
 * that record. `RecognizeSpeechtest` reads and books at once. The list shows the records that have
 * led to a document.
 */
import type { LedgerBody } from '../../src/bookkeeping/record/recordForm'
import { type BookkeepingRecord, PURCHASE, RECORDING, type VoiceOrderResult } from '../../src/bookkeeping/records'
import { type Action, type ErpCall, ok, page } from '../erp'
import { findDocument, isWithin } from '../ledger/documents'
import { bookPreview, heardIn, noteSpeech, PURCHASE_RETURN, readOrder } from '../ledger/speech'
import { refuse } from '../refuse'

export const Speech: Action = ({ world, user, body }) => {
  const speechText = heardIn(body.url)
  // Speech without recognisable words is answered with a message in place of the text; no record
  // is noted and no id is returned.
  if (!speechText) return ok('未识别到文字')
  const { id } = noteSpeech(world, user.storeId, body.id, { speechText, speechUrl: body.url, fileType: body.fileType })
  return ok(speechText, { dataExtend: id })
}

export const SpeechText: Action = ({ world, user, body }) => {
  const preview = readOrder(world, user.storeId, body.text)
  // Refused before `noteSpeech` runs, so a purchase return leaves no record behind.
  if (preview.orderType === PURCHASE_RETURN) refuse('退货请使用语音开单')
  return ok(preview, { dataExtend: noteSpeech(world, user.storeId, body.id, { speechText: body.text }).id })
}

function write({ world, user, body }: ErpCall<LedgerBody>) {
  // The record must belong to the user's store and exist already, which makes the analysis a
  // condition for booking.
  const record = world.speechRecords.find(({ id, storeId }) => id === body.id && storeId === user.storeId)
  if (!record) refuse('请先分析文本')
  // Setting the document's id is what brings the record into `GetPageList`.
  record.documentId = bookPreview(world, user, body, body.remark).id
  return ok(true)
}

/**
 * Any order type but a purchase is written as a sale; `AddPurchase` is the exact counterpart.
 */
export const AddSale: Action<LedgerBody> = call =>
  call.body.orderType === PURCHASE ? refuse('单据类型不正确') : write(call)

export const AddPurchase: Action<LedgerBody> = call =>
  call.body.orderType === PURCHASE ? write(call) : refuse('单据类型不正确')

export const RecognizeSpeechtest: Action = ({ world, user, body }) => {
  // `||` also catches an empty text, which `??` would let through.
  const speechText = heardIn(body.url) || refuse('未识别到文字')
  const preview = readOrder(world, user.storeId, speechText)
  // Stands before the booking, so an order without matched goods creates no document.
  if (preview.details.length === 0) refuse('未匹配到商品')
  const { id, orderNo } = bookPreview(world, user, preview)
  // The list of records knows sales and purchases only.
  if (preview.orderType !== PURCHASE_RETURN)
    noteSpeech(world, user.storeId, '', { speechText, speechUrl: body.url, fileType: RECORDING, documentId: id })
  const result: VoiceOrderResult = { orderNo, orderId: id, orderType: preview.orderType }
  return ok(null, { dataExtend: result })
}

export const GetPageList: Action = ({ world, user, body }) => {
  // Records whose document is not found, or lies outside the period, give an empty list and
  // vanish. Taking `storeId` and `documentId` out of the record keeps them out of the row.
  const rows = world.speechRecords.flatMap(({ storeId, documentId, ...record }): BookkeepingRecord[] => {
    const document = findDocument(world, user.storeId, documentId)
    if (!document || !isWithin(document.time, { startTime: body.bTime, endTime: body.eTime })) return []
    // A sale becomes 1 and any other kind of document 13, the values that the filter below
    // compares with; 99 lets both pass.
    const orderType = document.kind === 'sale' ? 1 : 13
    return [{ ...record, orderType, orderId: document.id, createName: document.clerkName, createTime: document.time }]
  })
  return page(
    rows.filter(({ orderType }) => body.orderType === 99 || body.orderType === orderType),
    body,
  )
}
