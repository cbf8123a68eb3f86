/** Who hears the keys: a counter's keyboard, and the back key of a device. */
import { hearTypedScan } from '../host/host'
import { afterPaint, wait } from '../navigation/visit'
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

/** Milliseconds between two keys of a scanner at most. A hand is as quick now and then, but not three times running. */
const SCANNER_PACE = 30
/** What comes after such a pause belongs to something else; a scanner may hesitate within a code. */
const PAUSE = 100
let lastKey = 0
let quickKeys = 0

/**
 * Whether the key of the moment was typed by a scanner. It ends each code with the enter key, which
 * must not confirm whatever happens to be open.
 */
export const isFromScanner = () => quickKeys >= 3

/** The return key of a field, which confirms the dialog or panel that the field stands in. */
export const isConfirming = ({ key, target, isComposing }: KeyboardEvent) =>
  key === 'Enter' && target instanceof HTMLInputElement && !isComposing && !isFromScanner()

/** What was typed without a pause, and what stood before in the field that took it. */
let run = { text: '', before: '' }
/** The enter key was the last: two codes may follow each other without a pause. */
let hasEnded = false

/** The code that a scanner has typed, for the search line that hears its enter key. */
export const scannedCode = () => (isFromScanner() ? run.text : undefined)

/** Marks a field for amounts, and any other in which a scanned code would join what is typed. */
export const takesNoScan = { 'data-takes-no-scan': true }

const takesKeys = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLElement && target.matches('input:not([type=checkbox]):not([type=radio]), textarea')

/**
 * A code that was scanned outside of a text field is heard as one of the host's scanner. It presses no button that
 * happens to have the focus, and an amount is again what it was.
 */
function hearScan(event: KeyboardEvent, field?: HTMLInputElement) {
  drop(event)
  const code = run.text
  if (field) {
    // React notices only what the browser's own setter has written.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, run.before)
    field.dispatchEvent(new Event('input', { bubbles: true }))
  }
  hearTypedScan(code)
}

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
  const gap = event.timeStamp - lastKey
  quickKeys = gap < SCANNER_PACE ? quickKeys + 1 : 0
  lastKey = event.timeStamp
  if (gap > PAUSE || hasEnded) run = { text: '', before: field?.value ?? '' }
  hasEnded = isEnter
  if (event.key.length === 1) run.text += event.key
  if (isStray) return drop(event)
  const takesText = field && !field.closest('[data-takes-no-scan]')
  const isQuestion = top?.hear && top.close
  if (isEnter && isFromScanner() && !takesText && !isQuestion) return hearScan(event, field)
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
