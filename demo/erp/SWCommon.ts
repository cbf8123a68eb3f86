import { type Action, ok } from '../erp'

/** The region runs no deposit programme. */
export const GetConfigRegionDeposit: Action = () => ok()
