/**
 * What one page leaves for the next, and one day for another, lies under the keys of the persistent and
 * of the per-session store. A `keys.ts` declares them in these forms, and says what each holds, who writes
 * it, and who removes it if anybody does. Content of a foreign shape reads as absent. Nothing else touches
 * the two stores.
 */

export interface Entry<Value> {
  get(): Value | undefined
  set(value: Value): void
  remove(): void
}

/** How a value is kept as text. `read` answers undefined for what it does not know. */
interface Form<Value> {
  read(text: string): Value | undefined
  write(value: Value): string
}

export const text: Form<string> = { read: kept => kept, write: value => value }

/** "true" or "false". */
export const flag: Form<boolean> = {
  read: kept => (kept === 'true' ? true : kept === 'false' ? false : undefined),
  write: String,
}

export const json = <Value>(fits: (value: unknown) => boolean): Form<Value> => ({
  read(kept) {
    try {
      const value = JSON.parse(kept)
      return fits(value) ? value : undefined
    } catch {
      return undefined
    }
  },
  write: value => JSON.stringify(value),
})

export const list = <Item>() => json<Item[]>(Array.isArray)
export const record = <Value extends object>() =>
  json<Value>(value => typeof value === 'object' && value !== null && !Array.isArray(value))

type Entries<Forms> = { [Name in keyof Forms]: Forms[Name] extends Form<infer Value> ? Entry<Value> : never }

function entry<Value>(store: () => Storage, name: string, form: Form<Value>): Entry<Value> {
  return {
    get() {
      const kept = store().getItem(name)
      return kept === null ? undefined : form.read(kept)
    },
    set: value => store().setItem(name, form.write(value)),
    remove: () => store().removeItem(name),
  }
}

function registry<Forms extends Record<string, Form<unknown>>>(store: () => Storage, forms: Forms): Entries<Forms> {
  return Object.fromEntries(
    Object.entries(forms).map(([name, form]) => [name, entry(store, name, form)]),
  ) as unknown as Entries<Forms>
}

/** Keys of the persistent store: it outlives the application. */
export const persistent = <Forms extends Record<string, Form<unknown>>>(forms: Forms) =>
  registry(() => localStorage, forms)

/** Keys of the per-session store: it ends with the application. */
export const perSession = <Forms extends Record<string, Form<unknown>>>(forms: Forms) =>
  registry(() => sessionStorage, forms)

/** A persistent key whose name is made at run time: one for each user, or each store. */
export const keptEntry = <Value>(name: string, form: Form<Value>) => entry(() => localStorage, name, form)

/** Empties the per-session store, with the carts and choices of whoever used the shop before. */
export const clearSession = () => sessionStorage.clear()

/** Empties both stores, as clearing the cache does. */
export function clearEverything() {
  localStorage.clear()
  clearSession()
}
