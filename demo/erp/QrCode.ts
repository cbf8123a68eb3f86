import { type Action, ok } from '../erp'
import { isSold } from '../ledger/codes'

/** The bottle with the serial number 666 is on the black list, whatever it holds. */
export const CheckExistInBlackList: Action = ({ query }) => ok(/0{18}666$/.test(query.get('qrCode') ?? ''))

export const CheckHasSaled: Action = ({ world, query }) => ok(isSold(world, query.get('qrCode') ?? ''))
