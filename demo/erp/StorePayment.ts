import { type Action, ok } from '../erp'

/** Every demo store collects by WeChat and Alipay. */
export const InfoById: Action = ({ user }) => ok({ storeId: user.storeId })
