/** Who hears the keys: a counter's keyboard, and the back key of a device. */
import { hearTypedScan } from '../host/host'
import { afterPaint, wait } from '../navigation/visit'
import { CODE_FIELDS, forgetScan, handOn, isFromScanner, noteKey, passScanOn, scannedCode } from './scanner'
import { keepOnTop, liesBeneath } from './tabOrder'
import { drop, pageIsFree, present, REPEAT_WITHIN } from './taps'

interface Layer {
  hear?(event: KeyboardEvent): void
  /** Of what lies over the page. */
  close?(): void
}

/** The newest stands last. Each knows since when. */
const layers = new Map<Layer, number>()

function addLayer(layer: Layer): () => void {
  layers.set(layer, present())
  return () => {
    layers.delete(layer)
  }
}

/** Hears the keys of a counter's keyboard until the returned function is called, but not while something newer lies on top. */
export const hearKeys = (hear: Layer['hear']) => addLayer({ hear })

/** The same for what lies over the page: the escape key and the device's back key `close` it. */
export const layOver = (close: () => void, hear?: Layer['hear']) => addLayer({ close, hear })

/** What closes the topmost panel, sheet or question; undefined while the page lies bare. */
export const topmostCloser = () => [...layers.keys()].filter(layer => layer.close).pop()?.close

/** Waits while something keeps a scan from the page, and until what that has changed is drawn and kept. */
async function waitWhile(isKept: () => unknown) {
  if (!isKept()) return
  while (isKept()) await wait(100)
  await afterPaint()
}

/** For a scan that leads away from the page: what is being typed over it is answered first. */
export const untilUncovered = () => waitWhile(topmostCloser)

/** For one that acts on the page: work that covers it may be bringing other goods. */
export const untilFree = () => waitWhile(() => uncover)

/** Gives the keyboard back to whoever was typing before work covered the page. */
let uncover: (() => void) | undefined

/** What is sent is what the screen shows: a page that is covered takes no keys, as it takes no taps. */
export function coverPage(isCovered: boolean) {
  if (!isCovered) return uncover?.()
  if (uncover) return
  const focused = document.activeElement
  // A phone's keyboard, and one that composes, write without keys.
  const field = takesKeys(focused) && !focused.readOnly ? focused : undefined
  if (field) field.readOnly = true
  uncover = () => {
    uncover = undefined
    if (field) field.readOnly = false
    pageIsFree()
    if (focused instanceof HTMLElement) giveBack(focused)
  }
}

/** A button that was greyed meanwhile has lost the focus. */
async function giveBack(focused: HTMLElement) {
  await afterPaint()
  if (document.activeElement === document.body && !topmostCloser()) focused.focus({ preventScroll: true })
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

const isQuestion = (layer?: Layer) => Boolean(layer?.hear && layer.close)

/** As with taps: held, or pressed again, the enter key answers no question that has only just come up. */
function isStrayEnter({ target, repeat, timeStamp }: KeyboardEvent, layer?: Layer) {
  if (repeat) return !(target instanceof HTMLTextAreaElement)
  if (layer && isQuestion(layer) && timeStamp - layers.get(layer)! < REPEAT_WITHIN) return true
  if (entered && timeStamp - lastKey < REPEAT_WITHIN && (entered.target !== target || entered.layer !== layer))
    return true
  entered = { target, layer }
  return false
}

/** Only a scanned code is kept, for the page as it then is. */
function hearCovered(event: KeyboardEvent) {
  drop(event)
  const code = scannedCode()
  if (code) untilFree().then(() => hearTypedScan(code))
}

function onKey(event: KeyboardEvent) {
  const top = [...layers.keys()].pop()
  const isEnter = event.key === 'Enter' && !event.isComposing
  const isStray = isEnter && isStrayEnter(event, top)
  if (!isEnter) entered = undefined
  const field = takesKeys(event.target) ? event.target : undefined
  lastKey = event.timeStamp
  noteKey(event, field)
  if (uncover) return hearCovered(event)
  if (isStray) return drop(event)
  if (isFromScanner() && !field?.closest(CODE_FIELDS)) {
    forgetScan(field)
    if (!isQuestion(top)) return passScanOn(event)
  }
  // Any but a letter acts on the page, and must find it as the typed text has made it.
  if (event.key.length > 1 && event.key !== 'Shift') handOn()
  // A dialog's answer may be "已收款". The enter key gives one only where the dialog hears it and says so.
  if (isEnter && isDialogAnswer(event.target)) event.preventDefault()
  if (event.key === 'Tab' && top?.close) keepOnTop(event)
  else if (top?.close && liesBeneath(event.target)) event.preventDefault()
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
