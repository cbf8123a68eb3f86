/**
 * A second tap does no second thing, however late the first one's outcome came up:
 * - What acts takes no tap in the first half second after it came to stand there, wherever the finger was before.
 * - Nothing takes a tap that follows another at once, at about the same spot, but the very same control: a row may have
 *   moved up, or a page have come.
 * - Nothing that has only just come takes one at the spot of the last: whoever taps a slow step again chooses no buyer.
 * Steppers, keypads and a button that has been in sight stay as quick as the hand, and nothing waits.
 */
import { visitSignal } from '../navigation/visit'
import { PANELS } from './tabOrder'

/** Milliseconds within which a tap, or the enter key, may be the repeat of the one before. */
export const REPEAT_WITHIN = 500
/** For a button that has turned into the next step beneath the finger: it has to be read first. */
const NEXT_STEP_RESTS = 1000
/** Pixels by which a finger wanders between two taps; neighbouring keys lie further apart. */
const SAME_SPOT = 30

const CONTROLS =
  'button, a, label, input, select, textarea, [role=button], [role=link], [role=switch], [role=checkbox], [role=option], [role=tab]'
/** What books, cancels, prints or goes on, once it has words. Rows, tiles, signs and digits are plain buttons. */
const ACTING = '.adm-button, .adm-picker-header-button, [role=link]'

/** What acts, with its words and the moment since when it stands there under them. */
const standing = new WeakMap<Element, { words: string; since: number; isGrey: boolean }>()
/** When an element was put there, with all that is in it. */
const addedAt = new WeakMap<Element, number>()
/** When the page was last free again after work that had covered it. */
let freeSince = -Infinity
/** When a panel last gave way to what lies beneath it. */
let bareSince = -Infinity

/** On the clock of the taps themselves. */
export const present = () => new UIEvent('present').timeStamp

export function pageIsFree() {
  freeSince = present()
}

/** A total or a countdown that runs in a button leaves it the same. */
const wordsOf = (control: Element) =>
  `${control.textContent}${control.getAttribute('alt') ?? ''}`.replace(/[^\p{Letter}]/gu, '')

function look(control: Element) {
  // When it has done spinning, the same words come back.
  if (control.matches('.adm-button-loading')) return
  const [words, isGrey] = [wordsOf(control), control.matches(':disabled')]
  const before = standing.get(control)
  // Whoever has just picked something here goes on as soon as that has made the button ready.
  const isAwaited = meant && meant.control !== control && meant.time > (before?.since ?? Infinity)
  const stays = before?.words === words && (isGrey || !before.isGrey || isAwaited)
  standing.set(control, { words, isGrey, since: stays ? before.since : present() })
}

const elementsOf = (nodes: NodeList) => [...nodes].filter((node): node is Element => node instanceof Element)

function followPage(changes: MutationRecord[]) {
  const changed = new Set<Element>()
  const time = present()
  for (const { target, addedNodes, removedNodes } of changes) {
    const around = (target instanceof Element ? target : target.parentElement)?.closest(ACTING)
    if (around) changed.add(around)
    for (const added of elementsOf(addedNodes)) {
      addedAt.set(added, time)
      if (added.matches(ACTING)) changed.add(added)
      for (const control of added.querySelectorAll(ACTING)) changed.add(control)
    }
    if (elementsOf(removedNodes).some(removed => removed.querySelector(PANELS))) bareSince = present()
  }
  changed.forEach(look)
}

interface Tap {
  time: number
  x: number
  y: number
  control: Element
  /** What the control acts on: an element is used again for the record that moves up into its row. */
  subject: string
  /** Of what acts. */
  words?: string
  /** The panel, or else the visit, to which it belongs. */
  scene: unknown
}

function tapOf({ timeStamp, clientX, clientY, target }: MouseEvent): Tap {
  const control = (target as Element).closest(CONTROLS) ?? (target as Element)
  return {
    time: timeStamp,
    x: clientX,
    y: clientY,
    control,
    subject: subjectOf(control),
    words: standing.get(control)?.words,
    scene: control.closest(PANELS) ?? visitSignal(),
  }
}

function subjectOf(control: Element) {
  const name = control.getAttribute('aria-label') ?? ''
  const row = control.closest('li, tr')
  if (!row) return name
  // A stepper's signs change the figures of their own row, which is then known by its first words.
  const isSign = (control.textContent ?? '').trim().length <= 1
  const words = isSign ? document.createTreeWalker(row, NodeFilter.SHOW_TEXT).nextNode() : row
  return name + words?.textContent
}

/** Nothing is deleted twice: whatever such a control stands for now, it is the next one. */
const deletes = (control: Element) =>
  /^(删除|移除)/.test(control.getAttribute('aria-label') ?? control.textContent ?? '')

const isSame = (first: Tap, second: Tap) =>
  first.control === second.control && first.subject === second.subject && !deletes(second.control)

const isAtSpot = (first: Tap, second: Tap) => Math.hypot(first.x - second.x, first.y - second.y) < SAME_SPOT

/** The last tap that counted, so that a third tap fares as the second. */
let meant: Tap | undefined

function comesTooEarly(tap: Tap) {
  const { words, since = 0 } = standing.get(tap.control) ?? {}
  if (!words) return false
  const isAgain = meant && isAtSpot(meant, tap)
  const isNextStep = isAgain && meant?.words && meant.words !== words && meant.scene === tap.scene
  const stands = tap.time - Math.max(since, freeSince, isAgain ? bareSince : since)
  return stands < (isNextStep ? NEXT_STEP_RESTS : REPEAT_WITHIN)
}

/** A row, tile or tab that stands now where something else was tapped, and cannot have been looked at. */
function hasSlippedUnder(tap: Tap) {
  if (!meant || meant.control === tap.control || !isAtSpot(meant, tap)) return false
  let came = Math.max(freeSince, bareSince)
  for (let around: Element | null = tap.control; around; around = around.parentElement)
    came = Math.max(came, addedAt.get(around) ?? came)
  return tap.time - came < REPEAT_WITHIN
}

/** For work that has ended, perhaps as soon as it began: the button that stands on rests as if it had only come. */
export function restAfterAct() {
  const button = meant && standing.get(meant.control)
  if (button) button.since = present()
}

/** Lets the rule hold for the whole document. */
export function guardTaps() {
  const everything = { subtree: true, childList: true, characterData: true, attributeFilter: ['disabled'] }
  new MutationObserver(followPage).observe(document, everything)
  let last: Tap | undefined
  /** When the finger came to this spot. */
  let begun = 0
  let isStray = false

  // A finger's tap is told as a mouse's too, and a scroll is not. Focus and a select's list come with this event.
  function press(event: MouseEvent) {
    const tap = tapOf(event)
    const follows = last && tap.time - last.time < REPEAT_WITHIN && isAtSpot(last, tap)
    if (!follows) begun = tap.time
    // Who has come here from elsewhere and was too early repeats nothing: his next tap is as good as any.
    const isRepeat = (first: Tap) => first.time >= begun || isAtSpot(first, tap)
    isStray = Boolean(follows && meant && isRepeat(meant) && !isSame(meant, tap))
    last = tap
    if (isStray) drop(event)
  }

  function act(event: MouseEvent) {
    // One that the keyboard or a script has made counts no presses.
    const isPressed = event.detail > 0
    if (!isPressed && !event.isTrusted) return
    const tap = tapOf(event)
    if ((isPressed && (isStray || hasSlippedUnder(tap))) || comesTooEarly(tap)) drop(event)
    else if (isPressed) meant = last
    // A tapped label clicks its field in the same way as the keyboard does.
    else if (tap.words) meant = tap
  }

  function release(event: MouseEvent) {
    if (last) last.time = event.timeStamp
  }

  addEventListener('mousedown', press, true)
  addEventListener('mouseup', release, true)
  addEventListener('click', act, true)
}

/** Neither the page nor the browser acts on it. */
export function drop(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
