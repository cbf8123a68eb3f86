import { type Action, ok } from '../erp'
import { WHOLESALER } from '../ledger/market'

/** Every demo store but the wholesaler collects by WeChat and Alipay. */
export const InfoById: Action = ({ user }) => ok(user.storeId === WHOLESALER ? null : { storeId: user.storeId })
