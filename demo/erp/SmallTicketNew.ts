/*
 * Serves and saves whole receipt templates, with type 1 as the default when reading.
 */
import type { ReceiptTemplateItem } from '../../src/receipts/records'
import { type Action, ok } from '../erp'
import { keepTemplate, templateOf, typeOfItems } from '../ledger/receiptTemplates'
import { storeOf } from '../ledger/stores'

export const SystemSmallTicketList: Action = ({ world, user, query }) =>
  ok(templateOf(world, storeOf(world, user), query.get('type') ?? '1'))

/** Replaces a whole template. */
export const Edit: Action<ReceiptTemplateItem[]> = ({ world, user, body }) => {
  // The body is kept as it comes, without merging, so it has to hold the complete template and not
  // just the changed items.
  keepTemplate(world, storeOf(world, user), typeOfItems(body), body)
  return ok(true)
}

/** The most characters of an alias. */
export const GetSmallTicketLength: Action = () => ok(20)
