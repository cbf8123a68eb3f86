/*
 * Registers and deletes the trace codes of a unit, lists them, and ties them to delivery notes or
 * releases them. The tie lives on the code itself, in `bound`, so binding and unbinding change
 * codes while the note serves as the condition for doing so.
 */
import type { TraceCodeRecord } from '../../src/recycling/trace/records'
import { type Action, ok, page } from '../erp'
import { noteOf, openNoteOf } from '../ledger/deliveryNotes'
import { isWithin } from '../ledger/documents'
import { bindCodes, codesOn, deleteCode, registerCodes, type TraceCode } from '../ledger/traceCodes'
import { findUnit, unitOf } from '../ledger/units'
import { refuse } from '../refuse'

interface Codes {
  codeNoList: { codeNo: string }[]
}

/**
 * Arguments are evaluated before the call, so an empty list is refused before `registerCodes` or
 * `bindCodes` starts.
 */
const codesIn = ({ codeNoList }: Codes) =>
  codeNoList.length > 0 ? codeNoList.map(({ codeNo }) => codeNo) : refuse('溯源码不能为空')

/**
 * A code that is not bound has an undefined `orderId`.
 */
const codeRow = ({ id, codeNo, time, bound }: TraceCode): TraceCodeRecord => ({
  id,
  codeNo,
  createTime: time,
  orderId: bound?.noteId,
})

/** The newest first. */
export const GetList: Action = ({ world, user, body }) => {
  const unitId = findUnit(world, user)?.id
  const codes = world.traceCodes.filter(
    code => code.unitId === unitId && isWithin(code.time, body) && code.codeNo.includes(body.codeNo.trim()),
  )
  return page(codes.map(codeRow).reverse(), body)
}

export const Add: Action<Codes> = ({ world, user, body }) => {
  registerCodes(world, unitOf(world, user), codesIn(body))
  return ok()
}

export const Delete: Action<{ ids: string[] }> = ({ world, user, body }) => {
  for (const id of body.ids) deleteCode(world, unitOf(world, user), id)
  return ok()
}

export const GetListByOrderId: Action = ({ world, user, body }) =>
  page(codesOn(world, noteOf(world, unitOf(world, user), body.orderId).id).map(codeRow), body)

export const AddTraceCodeByOrderSale: Action<Codes & { orderSaleId: string }> = ({ world, user, body }) => {
  const point = unitOf(world, user)
  // The note is fetched before the codes are read, so a failure there comes ahead of the refusal
  // of an empty list.
  bindCodes(world, point, openNoteOf(world, point, body.orderSaleId).id, codesIn(body))
  return ok()
}

/** `ids` are the codes themselves. */
export const UnBindOrderSaleByCodeNo: Action<{ ids: string[] }> = ({ world, user, body }) => {
  for (const code of world.traceCodes.filter(({ codeNo }) => body.ids.includes(codeNo))) {
    // The result is not used: the call stands before the write so that, if it throws, this code
    // stays bound. Codes handled earlier in the loop are already released.
    openNoteOf(world, unitOf(world, user), code.bound?.noteId)
    code.bound = undefined
  }
  return ok()
}
