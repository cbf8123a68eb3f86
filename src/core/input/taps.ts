/**
 * The second tap of a double tap does no second thing. The shop is quick enough to put the next page, dialog or
 * row under the finger before it, so a tap that follows another at once, at about the same spot, counts only on
 * the very same control. Steppers and keypads stay as quick as the hand, and nothing waits.
 */

/** Milliseconds within which a tap, or the enter key, may be the repeat of the one before. */
export const REPEAT_WITHIN = 500
/** Pixels by which a finger wanders between the two; neighbouring keys lie further apart. */
const SAME_SPOT = 30

const CONTROLS =
  'button, a, label, input, select, textarea, [role=button], [role=switch], [role=checkbox], [role=option], [role=tab]'

interface Aim {
  control: Element
  /** What it acts on: an element is used again for the record that moves up into its row. */
  subject: string
}

function aimOf(target: Element): Aim {
  const control = target.closest(CONTROLS) ?? target
  const name = control.getAttribute('aria-label') ?? ''
  const row = control.closest('li, tr')
  if (!row) return { control, subject: name }
  // A stepper's signs change the figures of their own row, which is then known by its first words.
  const isSign = (control.textContent ?? '').trim().length <= 1
  const words = isSign ? document.createTreeWalker(row, NodeFilter.SHOW_TEXT).nextNode() : row
  return { control, subject: name + words?.textContent }
}

/** Nothing is deleted twice: whatever such a control stands for now, it is the next one. */
const deletes = (control: Element) =>
  /^(删除|移除)/.test(control.getAttribute('aria-label') ?? control.textContent ?? '')

const isSame = (first: Aim, second: Aim) =>
  first.control === second.control && first.subject === second.subject && !deletes(second.control)

let heldUntil = 0

/** For what comes up unasked over a page in use: a tap that is on its way was meant for what stood there before. */
export function holdTaps() {
  // On the clock of the taps themselves.
  heldUntil = new UIEvent('hold').timeStamp + REPEAT_WITHIN
}

/** Lets the rule hold for the whole document. */
export function guardTaps() {
  let last = { time: -Infinity, x: 0, y: 0 }
  /** Of the last tap that counted, so that a third tap fares as the second. */
  let meant: Aim | undefined
  let isStray = false

  // A finger's tap is told as a mouse's too, and a scroll is not. Focus and a select's list come with this event.
  function begin(event: MouseEvent) {
    const { timeStamp: time, clientX: x, clientY: y } = event
    const aim = aimOf(event.target as Element)
    const follows = time - last.time < REPEAT_WITHIN && Math.hypot(x - last.x, y - last.y) < SAME_SPOT
    isStray = time < heldUntil || (follows && meant !== undefined && !isSame(meant, aim))
    last = { time, x, y }
    if (isStray) drop(event)
    else meant = aim
  }

  addEventListener('mousedown', begin, true)
  addEventListener('mouseup', event => (last.time = event.timeStamp), true)
  // A click that the keyboard or a script has made counts no presses.
  addEventListener('click', event => isStray && event.detail > 0 && drop(event), true)
}

/** Neither the page nor the browser acts on it. */
export function drop(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
