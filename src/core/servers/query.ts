/** The fields of a record as the query of an address. */

/** How a list is written in a query: a[0]=x, a[]=x, a=x&a=y or a=x,y. */
type ListForm = 'indices' | 'brackets' | 'repeat' | 'comma'

/** The name and value pairs of a record; empty values are left out. */
export function queryPairs(data: Record<string, unknown>, lists: ListForm = 'brackets'): [string, string][] {
  return Object.entries(data).flatMap(([name, value]): [string, string][] => {
    if (value === '' || value === undefined || value === null) return []
    if (!Array.isArray(value)) return [[name, String(value)]]
    if (lists === 'comma') return [[name, value.join(',')]]
    const suffix = { indices: (i: number) => `[${i}]`, brackets: () => '[]', repeat: () => '' }[lists]
    return value.map((item, i) => [name + suffix(i), String(item)])
  })
}

/** "?a=1&b[]=2"; nothing is encoded. */
export const queryParams = (data: Record<string, unknown>, withPrefix = true, lists?: ListForm): string => {
  const pairs = queryPairs(data, lists).map(pair => pair.join('='))
  return (withPrefix && pairs.length ? '?' : '') + pairs.join('&')
}
