/*
 * Books wholesale sales through the shared `addSale`, and answers the whole catalogue as names
 * with register numbers.
 */
import { type Action, ok, only } from '../erp'
import { catalogueOf } from '../ledger/goods'
import { addSale } from './answers/sale'

export const Add = addSale('wholesale')

export const GoodsSearch: Action = ({ world, user }) =>
  ok(catalogueOf(world, user.storeId).map(goods => only(goods, 'goodsName', 'registerNumber')))
