/** Who hears the keys: a counter's keyboard, and the back key of a device. */
import { afterPaint, visitSignal, wait } from '../navigation/visit'
import { keepOnTop, liesBeneath } from './tabOrder'
import { isUnasked, shieldScreen } from './taps'

/** Milliseconds within which the enter key may be the repeat of the one before. */
const REPEAT_WITHIN = 500

interface Layer {
  hear?(event: KeyboardEvent): void
  /** Of what lies over the page. */
  close?(): void
}

/** The newest stands last. Each knows since when. */
const layers = new Map<Layer, number>()

function addLayer(layer: Layer): () => void {
  layers.set(layer, performance.now())
  return () => {
    layers.delete(layer)
  }
}

/** Hears the keys of a counter's keyboard until the returned function is called, but not while something newer lies on top. */
export const hearKeys = (hear: Layer['hear']) => addLayer({ hear })

/**
 * Hears the keys for a panel or question that lies over the page. The escape key and the device's back key `close` it.
 */
export function layOver(close: () => void, hear?: Layer['hear']) {
  if (isUnasked()) shieldScreen()
  return addLayer({ close, hear })
}

/** What closes the topmost panel, sheet or question; undefined while the page lies bare. */
export const topmostCloser = () => [...layers.keys()].filter(layer => layer.close).pop()?.close

/** Waits while something keeps a scan from the page, and until what that has changed is drawn and kept. */
async function waitWhile(isKept: () => unknown) {
  if (!isKept()) return
  while (isKept()) await wait(100)
  await afterPaint()
}

/** For a scan that leads to another page: waits until the panel or question over this one is answered. */
export const untilUncovered = () => waitWhile(topmostCloser)

/** For a scan that acts on this page: waits until work that covers it has ended, since that may bring other goods. */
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
  key === 'Enter' && target instanceof HTMLInputElement && !isComposing

const takesKeys = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLElement && target.matches('input:not([type=checkbox]):not([type=radio]), textarea')

/** Neither the page nor the browser acts on it. */
export function drop(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}

/** The page or panel in which the enter key was last pressed, while nothing else was done since. */
let entered: { scene: unknown; time: number } | undefined
for (const type of ['input', 'mousedown']) window.addEventListener(type, () => (entered = undefined), true)

/** As with taps: held, or pressed again at once, the enter key answers nothing that it has brought up itself. */
function isStrayEnter({ target, repeat, timeStamp: time }: KeyboardEvent, top?: Layer) {
  const scene = top?.close ? top : visitSignal()
  const since = Math.max(entered?.time ?? 0, (top && layers.get(top)) ?? 0)
  const isHeld = repeat && !(target instanceof HTMLTextAreaElement)
  const isStray = isHeld || (entered && entered.scene !== scene && time - since < REPEAT_WITHIN)
  entered = { scene: isStray && entered ? entered.scene : scene, time }
  return isStray
}

function onKey(event: KeyboardEvent) {
  const top = [...layers.keys()].pop()
  const isEnter = event.key === 'Enter' && !event.isComposing
  if (uncover || (isEnter && isStrayEnter(event, top))) return drop(event)
  if (!isEnter) entered = undefined
  // A dialog's answer may be "已收款". The enter key gives one only where the dialog hears it and says so.
  if (isEnter && isDialogAnswer(event.target)) event.preventDefault()
  if (event.key === 'Tab' && top?.close) keepOnTop(event)
  else if (top?.close && liesBeneath(event.target)) event.preventDefault()
  if (event.isComposing || event.repeat) return
  if (event.key === 'Escape' && top?.close) top.close()
  else top?.hear?.(event)
}

export const isDialogAnswer = (target: EventTarget | null): target is HTMLElement =>
  target instanceof HTMLElement && target.matches('.answer')

window.addEventListener('keydown', onKey, true)

/** The keyboard on the screen takes the lower half of it, and often the field that has called it. */
window.addEventListener('resize', () => {
  const field = document.activeElement
  if (takesKeys(field)) field.scrollIntoView({ block: 'nearest' })
})
