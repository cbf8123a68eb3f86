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

window.addEventListener(
  'keydown',
  event => {
    if (!event.isComposing && !event.repeat) [...listeners].pop()?.(event)
  },
  true,
)
