import type { TypeEntry } from '../../../src/messages/records'

export const typeEntries = (names: Record<number, string>): TypeEntry[] =>
  Object.entries(names).map(([value, enumName]) => ({ enumValue: Number(value), enumName }))

/** For the lists that are told their page in the address. */
export const pagingOf = (query: URLSearchParams) => ({
  pageIndex: Number(query.get('pageIndex')),
  pageSize: Number(query.get('pageSize')),
})
