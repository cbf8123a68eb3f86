/*
 * Answers the score unit and a one-entry goods list, both from constants.
 */
import { type Action, ok, page } from '../erp'
import { SCORE_GOODS, SCORE_UNIT } from '../ledger/storeScore'

export const GetMinScore: Action = () => ok(SCORE_UNIT)

export const PayGoodsList: Action = ({ body }) => page([{ id: SCORE_GOODS }], body)
