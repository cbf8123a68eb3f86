import { type Action, ok } from '../erp'

export const NotReadMsgCount: Action = () => ok(null, { totalCount: 0 })
