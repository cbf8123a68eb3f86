import { type Action, ok } from '../erp'

/** Whether the store's bank card must be corrected before it can be paid. */
export const IsANewBankCode: Action = () => ok(false)
