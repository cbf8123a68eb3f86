/** What the controllers of `erp/` are written with. */
import type { User } from './ledger/users'
import type { World } from './ledger/world'

// biome-ignore lint/suspicious/noExplicitAny: where the client has no type for a body, it comes as it was written
type Untyped = any

export interface ErpCall<Body = Untyped> {
  world: World
  user: User
  body: Body
  query: URLSearchParams
  /** Where the demo servers are reached, for addresses that must be whole. */
  origin: string
}

/** `Body` is the client's own type of the request, so that neither side changes alone. */
export type Action<Body = Untyped> = (call: ErpCall<Body>) => object | Promise<object>

/** An answer of code 1. */
export const ok = (data: unknown = null, more: { dataExtend?: unknown; totalCount?: number; msg?: string } = {}) => ({
  code: 1,
  msg: '操作成功',
  data,
  ...more,
})

/** One page of a list, as the body asks for it. */
export function page(rows: unknown[], body: { pageIndex?: number; pageSize?: number }, dataExtend?: unknown) {
  const { pageIndex = 1, pageSize = 10 } = body
  const start = (pageIndex - 1) * pageSize
  return ok(rows.slice(start, start + pageSize), { totalCount: rows.length, dataExtend })
}

/** An answer names its fields: a spare one would hide that the client leans on it. */
export { only } from '../src/core/records'
