/**
 * What one page leaves for the next, and one day for another, lies under the keys of the persistent and
 * of the per-session store. A `keys.ts` declares them in these forms, and says what each holds, who writes
 * it, and who removes it if anybody does. Content of a foreign shape reads as absent. Nothing else touches
 * the two stores.
 */
import { readJson } from '../servers/readJson'
import { persistentStore, type Store, sessionStore } from './storage'

export interface Entry<Value> {
  get(): Value | undefined
  set(value: Value): void
  remove(): void
}

/** How a value is kept as text. `read` answers undefined for what it does not know. */
interface Form<Value> {
  read(text: string): Value | undefined
  write(value: Value): string
  isSpare?: boolean
}

export const text: Form<string> = { read: kept => kept, write: value => value }

export const flag: Form<boolean> = {
  read: kept => (kept === 'true' ? true : kept === 'false' ? false : undefined),
  write: String,
}

export const json = <Value>(fits: (value: unknown) => boolean): Form<Value> => ({
  read(kept) {
    try {
      const value = readJson(kept)
      return fits(value) ? value : undefined
    } catch {
      return undefined
    }
  },
  write: value => JSON.stringify(value),
})

/** A text in quotes. */
export const jsonText = json<string>(value => typeof value === 'string')

/** The fields without which a record is of no use to its readers, and by which a foreign one is known: one at least. */
type Needs<Value> = [keyof Value, ...(keyof Value)[]]

const has = <Value>(needs: Needs<Value>, value: unknown) =>
  needs.every(field => ((value as Value | null)?.[field] ?? null) !== null)

export const record = <Value extends object>(...needs: Needs<Value>) => json<Value>(value => has(needs, value))

/** A record of which no field is certain. */
export const anyRecord = <Value extends object>() =>
  json<Value>(value => typeof value === 'object' && value !== null && !Array.isArray(value))

/** A list of records. A line that lacks what it needs is left out, and the others stay. */
export function list<Line extends object>(...needs: Needs<Line>): Form<Line[]> {
  const { read, write } = json<Line[]>(Array.isArray)
  return { read: kept => read(kept)?.filter(line => has(needs, line)), write }
}

let tellLostLines: (count: number) => void = () => {}

export function onLostLines(tell: typeof tellLostLines) {
  tellLostLines = tell
}

/** A list of what the clerk has chosen for a document. He hears once of lines that had to be left out. */
export function chosenLines<Line extends object>(...needs: Needs<Line>): Form<Line[]> {
  const { read, write } = list<Line>(...needs)
  let toldOf: string | undefined
  return {
    read(kept) {
      const lines = read(kept)
      const lost = lines && kept !== toldOf ? JSON.parse(kept).length - lines.length : 0
      toldOf = kept
      if (lost > 0) tellLostLines(lost)
      return lines
    },
    write,
  }
}

/** For what is long, read at every drawing and never changed in place: the same text is parsed once. */
export function parsedOnce<Value>({ read, write }: Form<Value>): Form<Value> {
  let last: { kept: string; value: Value | undefined } | undefined
  return {
    read(kept) {
      if (last?.kept !== kept) last = { kept, value: read(kept) }
      return last.value
    },
    write,
  }
}

/** For what must come back to the letter: the text "true" in a field named as a flag stays a text. */
export const asWritten = <Value>({ read, write }: Form<Value>): Form<Value> => ({
  read: kept => read(kept) && JSON.parse(kept),
  write,
})

/** For a copy that the shop can do without: it goes first when the store is full. */
export const spare = <Value>(form: Form<Value>): Form<Value> => ({ ...form, isSpare: true })

/** Each key has one form; or, where several flows fill it in shapes of their own, a named form for each shape. */
type Declared = Record<string, Form<unknown> | Record<string, Form<unknown>>>

type Entries<Forms> = {
  [Name in keyof Forms]: Forms[Name] extends Form<infer Value> ? Entry<Value> : Entries<Forms[Name]>
}

function entry<Value>(store: Store, name: string, form: Form<Value>): Entry<Value> {
  if (form.isSpare) store.spare.add(name)
  return {
    get() {
      const kept = store.getItem(name)
      return kept === null ? undefined : form.read(kept)
    },
    set: value => store.setItem(name, form.write(value)),
    remove: () => store.removeItem(name),
  }
}

const isForm = (declared: Declared[string]): declared is Form<unknown> => typeof declared.read === 'function'

type EntryMaker = <Value>(name: string, form: Form<Value>) => Entry<Value>

function registry<Forms extends Declared>(entryOf: EntryMaker, forms: Forms, keyName?: string): Entries<Forms> {
  return Object.fromEntries(
    Object.entries(forms).map(([name, form]) => [
      name,
      isForm(form) ? entryOf(keyName ?? name, form) : registry(entryOf, form, name),
    ]),
  ) as Entries<Forms>
}

/** A persistent key whose name is made at run time: one for each user, or each store. */
export const keptEntry: EntryMaker = (name, form) => entry(persistentStore, name, form)

const UNSETTLED = 'unsettled:'

/** A persistent key for goods or money whose fate is open. Clearing the cache leaves it: only its owner removes it. */
export const unsettledEntry: EntryMaker = (name, form) => keptEntry(UNSETTLED + name, form)

/** A per-session key whose name is made at run time. */
export const sessionEntry: EntryMaker = (name, form) => entry(sessionStore, name, form)

/** Keys of the persistent store: it outlives the application. They are the device's, and the next user finds them. */
export const persistent = <Forms extends Declared>(forms: Forms) => registry(keptEntry, forms)

/** Keys of the per-session store: it ends with the application, and with a change of user. */
export const perSession = <Forms extends Declared>(forms: Forms) => registry(sessionEntry, forms)

const OF_USER = 'ofUser:'

/** A mark beside the key says that it is a user's: the area that declares it may not be loaded when he goes. */
const userEntry: EntryMaker = (name, form) => {
  const [own, mark] = [keptEntry(name, form), keptEntry(OF_USER + name, flag)]
  return {
    ...own,
    set(value) {
      mark.set(true)
      own.set(value)
    },
  }
}

/** Persistent keys with what a user saw, chose or wrote: they outlive the application, and go with a change of user. */
export const perUser = <Forms extends Declared>(forms: Forms) => registry(userEntry, forms)

/** A key as one owner sees it: a record's id, a scanned code, a flow's run. What was left for another reads as absent. */
export type Draft<Value> = (owner: string) => Entry<Value>

const draft =
  <Value>(name: string, form: Form<Value>): Draft<Value> =>
  owner => {
    const [own, whose] = [sessionEntry(name, form), sessionEntry(`${name}:of`, text)]
    return {
      // What the host has put there names no owner.
      get: () => ([owner, undefined].includes(whose.get()) ? own.get() : undefined),
      set(value) {
        own.set(value)
        whose.set(owner)
      },
      remove() {
        own.remove()
        whose.remove()
      },
    }
  }

/** Per-session keys that say whose they are. Each holds one draft: the next owner's replaces it. */
export const drafts = <Forms extends Record<string, Form<unknown>>>(forms: Forms) =>
  Object.fromEntries(Object.entries(forms).map(([name, form]) => [name, draft(name, form)])) as {
    [Name in keyof Forms]: Forms[Name] extends Form<infer Value> ? Draft<Value> : never
  }

/** Empties the per-session store, with the carts and choices of whoever used the shop before. */
export const clearSession = () => sessionStore.names().forEach(sessionStore.removeItem)

/** A record was deleted: nothing that is under way goes on with it as the one that was chosen. */
export function forgetChosen(id: string) {
  const { read } = anyRecord<{ id?: string }>()
  for (const name of sessionStore.names())
    if (read(sessionStore.getItem(name) ?? '')?.id === id) sessionStore.removeItem(name)
}

/** Another user, or another store, signs in: nothing of the former one is left for him. */
export function clearUser() {
  const marks = persistentStore.names().filter(name => name.startsWith(OF_USER))
  for (const mark of marks) for (const name of [mark.slice(OF_USER.length), mark]) persistentStore.removeItem(name)
  clearSession()
}

/** Empties both stores, as clearing the cache does, but for what is unsettled. */
export function clearEverything() {
  for (const name of persistentStore.names()) if (!name.startsWith(UNSETTLED)) persistentStore.removeItem(name)
  clearSession()
}
