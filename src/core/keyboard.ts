type Listener = (event: KeyboardEvent) => void

/** The newest stands last. */
const listeners = new Set<Listener>()

/** Hears the keys of a counter's keyboard until the returned function is called, but not while something newer lies on top. */
export function hearKeys(listener: Listener): () => void {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

/** Milliseconds between two keys of a scanner at most. A hand is as quick now and then, but not three times running. */
const SCANNER_PACE = 30
let lastKey = 0
let quickKeys = 0

/**
 * Whether the key of the moment was typed by a scanner. It ends each code with the enter key, which
 * must not confirm whatever happens to be open.
 */
export const isFromScanner = () => quickKeys >= 3

window.addEventListener(
  'keydown',
  event => {
    quickKeys = event.timeStamp - lastKey < SCANNER_PACE ? quickKeys + 1 : 0
    lastKey = event.timeStamp
    if (!event.isComposing && !event.repeat) [...listeners].pop()?.(event)
  },
  true,
)
