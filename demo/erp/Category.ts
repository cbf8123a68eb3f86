/*
 * Lists the knowledge categories directly below a code, by id and name; `GetCategory` fixes that
 * code at '01'.
 */
import { type Action, ok, only } from '../erp'
import { categories } from '../ledger/readings'

const below = (code: string) =>
  ok(categories.filter(({ parentCode }) => parentCode === code).map(category => only(category, 'id', 'name')))

/** The categories of farming knowledge. */
export const GetCategory: Action = () => below('01')

export const GetList: Action = ({ body }) => below(body.parentCode)
