import { type Action, ok } from '../erp'

/** No user here has a unit in the recycling programme. */
export const GetByUserId: Action = () => ok()
