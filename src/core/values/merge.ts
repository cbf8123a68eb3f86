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

/** The same of a record: the fields that were changed since it was `shown`, to be laid over the newest. */
export const changedFields = <Fields extends object>(shown: Fields, changed: Fields) =>
  Object.fromEntries(
    Object.entries(changed).filter(
      ([name, value]) => JSON.stringify(value) !== JSON.stringify(shown[name as keyof Fields]),
    ),
  ) as Partial<Fields>
