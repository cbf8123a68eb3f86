/** A scanner that works as a keyboard: it types a code, and the enter key after it. */
import { hearTypedScan } from '../host/host'
import { isScan } from './isScan'
import { drop } from './taps'

/** Milliseconds. What comes after such a pause belongs to something else. */
const PAUSE = 120

type TextField = HTMLInputElement | HTMLTextAreaElement

/** What was typed without a pause, and what stood before in the field that took it. */
let run = { text: '', before: '', gaps: [] as number[] }
let lastKey = Number.NEGATIVE_INFINITY
/** Two codes may follow each other without a pause. */
let hasEnded = false
let isTyping = false

/** Notes each key on its own clock: a busy page hears them late. */
export function noteKey({ key, timeStamp, repeat, isComposing }: KeyboardEvent, field?: TextField) {
  // The scanner presses it for each capital letter.
  if (key === 'Shift') return
  isTyping = key.length === 1 && !isComposing
  const isPart = (isTyping || key === 'Enter') && !repeat && !hasEnded
  const gap = timeStamp - lastKey
  if (!isPart || gap > PAUSE) run = { text: '', before: field?.value ?? '', gaps: [] }
  else run.gaps.push(gap)
  if (isTyping) run.text += key
  lastKey = timeStamp
  hasEnded = key === 'Enter'
}

/** Whether the enter key of the moment ends a scanned code. It must not confirm whatever happens to be open. */
export const isFromScanner = () => hasEnded && isScan(run.gaps)

/** The code that a scanner has typed, for the search line that hears its enter key. */
export const scannedCode = () => (isFromScanner() ? run.text : undefined)

/** Marks a field that is meant for codes. What is scanned into any other is heard as a scan by its page. */
export const takesCode = { 'data-takes-code': true }
/** A password may be typed by a token, or as quickly by a hand that knows it. */
export const CODE_FIELDS = '[data-takes-code], [type=password]'

/** What was typed into a field whose page has not heard it yet. */
interface Typing {
  handOn(): void
  forget(): void
}
let held: Typing | undefined
let patience: number

function settle(how: keyof Typing) {
  const typing = held
  held = undefined
  clearTimeout(patience)
  typing?.[how]()
}
export const handOn = () => settle('handOn')

/** Keeps what a key has typed from the page until it can be no scan. False for what a screen's keyboard has written. */
export function holdBack(typing: Typing): boolean {
  const isKeyed = isTyping
  isTyping = false
  clearTimeout(patience)
  held = isKeyed ? typing : undefined
  // A busy page may have further keys to hear first.
  if (isKeyed) patience = window.setTimeout(() => (patience = window.setTimeout(handOn)), PAUSE)
  return isKeyed
}
// The last two end the page: what it keeps of a form must be whole.
for (const type of ['pointerdown', 'focusout', 'popstate', 'pagehide']) window.addEventListener(type, handOn, true)

/** The field that has taken a code is again what it was. */
export function forgetScan(field?: TextField) {
  settle('forget')
  if (!field || field.value === run.before) return
  // React notices only what the browser's own setter has written.
  Object.getOwnPropertyDescriptor(Object.getPrototypeOf(field), 'value')?.set?.call(field, run.before)
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/** The page hears the code as one of the host's scanner. */
export function passScanOn(event: KeyboardEvent) {
  drop(event)
  hearTypedScan(run.text)
}
