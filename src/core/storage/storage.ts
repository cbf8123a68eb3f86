/**
 * The two stores of the web view, made safe against being full. A write that finds no room first drops what can be
 * spared, and is otherwise held in memory: the shop goes on, and only a restart would lose it.
 */
export interface Store {
  getItem(name: string): string | null
  setItem(name: string, text: string): void
  removeItem(name: string): void
  names(): string[]
  /** Keys that nothing here needs again. */
  spare: Set<string>
}

function guarded(real: () => Storage): Store & { fits(name: string, text: string): boolean } {
  const held = new Map<string, string>()
  const spare = new Set<string>()

  function write(name: string, text: string) {
    try {
      real().setItem(name, text)
      return true
    } catch {
      return false
    }
  }

  function fits(name: string, text: string) {
    if (write(name, text)) return true
    for (const other of spare) real().removeItem(other)
    return write(name, text)
  }

  return {
    spare,
    fits,
    getItem: name => held.get(name) ?? real().getItem(name),
    setItem(name, text) {
      if (fits(name, text)) held.delete(name)
      else held.set(name, text)
    },
    removeItem(name) {
      held.delete(name)
      real().removeItem(name)
    },
    names: () => [...Object.keys(real()), ...held.keys()],
  }
}

export const persistentStore = guarded(() => localStorage)
export const sessionStore = guarded(() => sessionStorage)

/** Characters for a long sale, noted both as a doubt and as an open payment. */
const ROOM = 200_000

/** Whether the persistent store could take the note of a write. */
export function hasRoom(): boolean {
  const fits = persistentStore.fits('room', ' '.repeat(ROOM))
  persistentStore.removeItem('room')
  return fits
}
