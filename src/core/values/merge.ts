/**
 * What was added to and removed from `shown`, laid over what the server has by now: a colleague may have changed it
 * since. `keyOf` tells two entries apart.
 */
export function merged<Entry>(
  newest: Entry[],
  shown: Entry[],
  changed: Entry[],
  keyOf: (entry: Entry) => unknown = entry => entry,
): Entry[] {
  const without = (entries: Entry[], others: Entry[]) => {
    const keys = new Set(others.map(keyOf))
    return entries.filter(entry => !keys.has(keyOf(entry)))
  }
  return [...without(newest, without(shown, changed)), ...without(changed, [...shown, ...newest])]
}
