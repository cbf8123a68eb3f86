/** What was typed over `first`, laid over a new start. A field that starts otherwise now was chosen or changed since. */
export function withTyped<Fields extends object>(
  start: Fields,
  { first, typed }: { first: Fields; typed: Fields },
): Fields {
  const names = Object.keys(typed) as (keyof Fields)[]
  const undisturbed = names.filter(name => JSON.stringify(start[name]) === JSON.stringify(first[name]))
  return { ...start, ...Object.fromEntries(undisturbed.map(name => [name, typed[name]])) }
}
