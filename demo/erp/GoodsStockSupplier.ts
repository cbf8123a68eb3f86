import { type Action, ok } from '../erp'

/** Distributors of the store that run short of its goods. */
export const GetStoreGoodsList: Action = () => ok([])
