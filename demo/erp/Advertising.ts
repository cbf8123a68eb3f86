/*
 * Serves the loan adverts: a page of them searched by name, without their content, and a single
 * one in full.
 */
import { type Action, ok, page } from '../erp'
import { refuse } from '../refuse'

export const QueryAdvertisingForPage: Action = ({ world, body }) => {
  const found = world.loans.filter(loan => loan.advertisingName.includes(body.advertisingName ?? ''))
  return page(
    found.map(({ advertisingContent, ...row }) => row),
    body,
  )
}

export const QueryAdvertisingInfobyId: Action = ({ world, body, origin }) => {
  const loan = world.loans.find(({ id }) => id === body.advertisingInfoId) ?? refuse('该产品已下架')
  // Counted before the copy is made, so the answer already includes this reading.
  if (body.isUpdateRead) loan.readCount++
  return ok({ ...loan, advertisingAddress: `${origin}/demo/partners/loan` })
}
