import { type Action, ok } from '../erp'
import { regions } from '../ledger/regions'

export const GetByParent: Action = ({ query }) =>
  ok(regions.filter(region => region.parentCode === query.get('parentcode')))

export const GetByParentAll = GetByParent
