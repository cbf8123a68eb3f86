/** Who hears the keys: a counter's keyboard, and the back key of a device. */
import { afterPaint, wait } from '../navigation/visit'
import { CODE_FIELDS, forgetScan, handOn, isFromScanner, noteKey, passScanOn } from './scanner'
import { keepOnTop } from './tabOrder'
import { drop, REPEAT_WITHIN } from './taps'

interface Layer {
  hear?(event: KeyboardEvent): void
  /** Of what lies over the page. */
  close?(): void
}

/** The newest stands last. */
const layers = new Set<Layer>()

function addLayer(layer: Layer): () => void {
  layers.add(layer)
  return () => {
    layers.delete(layer)
  }
}

/** Hears the keys of a counter's keyboard until the returned function is called, but not while something newer lies on top. */
export const hearKeys = (hear: Layer['hear']) => addLayer({ hear })

/** The same for what lies over the page: the escape key and the device's back key `close` it. */
export const layOver = (close: () => void, hear?: Layer['hear']) => addLayer({ close, hear })

/** What closes the topmost panel, sheet or question; undefined while the page lies bare. */
export const topmostCloser = () => [...layers].filter(layer => layer.close).pop()?.close

/** For a scan that leads away from the page: what is being typed over it is answered first, drawn and kept. */
export async function untilUncovered(): Promise<void> {
  if (!topmostCloser()) return
  while (topmostCloser()) await wait(100)
  await afterPaint()
}

/** The return key of a field, which confirms the dialog or panel that the field stands in. */
export const isConfirming = ({ key, target, isComposing }: KeyboardEvent) =>
  key === 'Enter' && target instanceof HTMLInputElement && !isComposing && !isFromScanner()

const takesKeys = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLElement && target.matches('input:not([type=checkbox]):not([type=radio]), textarea')

let lastKey = 0
/** What the enter key last counted for, while nothing else was done since. */
let entered: { target: EventTarget | null; layer?: Layer } | undefined
for (const type of ['input', 'mousedown']) window.addEventListener(type, () => (entered = undefined), true)

/** As with taps: held, or pressed again at once, the enter key does not act on what it has brought up. */
function isStrayEnter({ target, repeat, timeStamp }: KeyboardEvent, layer?: Layer) {
  if (repeat) return !(target instanceof HTMLTextAreaElement)
  if (entered && timeStamp - lastKey < REPEAT_WITHIN && (entered.target !== target || entered.layer !== layer))
    return true
  entered = { target, layer }
  return false
}

function onKey(event: KeyboardEvent) {
  const top = [...layers].pop()
  const isEnter = event.key === 'Enter' && !event.isComposing
  const isStray = isEnter && isStrayEnter(event, top)
  if (!isEnter) entered = undefined
  const field = takesKeys(event.target) ? event.target : undefined
  lastKey = event.timeStamp
  noteKey(event, field)
  if (isStray) return drop(event)
  if (isFromScanner() && !field?.closest(CODE_FIELDS)) {
    forgetScan(field)
    const isQuestion = top?.hear && top.close
    if (!isQuestion) return passScanOn(event)
  }
  // Any but a letter acts on the page, and must find it as the typed text has made it.
  if (event.key.length > 1 && event.key !== 'Shift') handOn()
  // A dialog's answer may be "已收款". The enter key gives one only where the dialog hears it and says so.
  if (isEnter && isDialogAnswer(event.target)) event.preventDefault()
  if (event.key === 'Tab' && top?.close) keepOnTop(event)
  if (event.isComposing || event.repeat) return
  if (event.key === 'Escape' && top?.close) top.close()
  else top?.hear?.(event)
}

export const isDialogAnswer = (target: EventTarget | null): target is HTMLElement =>
  target instanceof HTMLElement && target.matches('.adm-dialog-button')

window.addEventListener('keydown', onKey, true)

/** The keyboard on the screen takes the lower half of it, and often the field that has called it. */
window.addEventListener('resize', () => {
  const field = document.activeElement
  if (takesKeys(field)) field.scrollIntoView({ block: 'nearest' })
})
