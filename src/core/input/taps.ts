/**
 * A hurried finger taps twice, and the second tap must not hit what has come up beneath it meanwhile: the next page's
 * button, the answer to a question, the row that has moved up. So whatever else comes to lie where the last tap was,
 * however late, gets a transparent shield for half a second. Nothing is dropped: what lies under the shield cannot be
 * hit, and a person or a script that looks first simply waits. Everything beside it is heard at once.
 */

/** Half a finger's width, in pixels. */
const REACH = 24
/** Milliseconds. */
const MOMENT = 500
/** For a button that has turned into the next step: it looks as if it had not been heard, and is tapped again. */
const LONG_MOMENT = 1000
const UNASKED_AFTER = 1000

const CONTROLS =
  'button, a, label, input, select, textarea, [role=button], [role=link], [role=switch], [role=checkbox], [role=radio], [role=option], [role=tab]'

interface Sight {
  control?: Element
  /** A button may turn into the next step, or a row's button stand for the next row. */
  name: string
  /** Where it stands. While that stays, one step has taken the place of another. */
  around?: Element | null
}

const shield = document.createElement('div')
Object.assign(shield.style, { position: 'fixed', zIndex: '100000', visibility: 'hidden' })
// The field that is being typed in keeps its cursor.
shield.addEventListener('mousedown', event => event.preventDefault())
// A finger that draws from here scrolls the list beneath: what is to be scrolled is sought only once it moves.
shield.addEventListener('touchstart', () => (shield.style.pointerEvents = 'none'))
shield.addEventListener('touchend', event => event.cancelable && event.preventDefault())
for (const end of ['touchend', 'touchcancel']) shield.addEventListener(end, () => (shield.style.pointerEvents = ''))

/** Where the last tap was, and what lies there. */
let spot: { x: number; y: number; sight: Sight } | undefined
let lastAct = -Infinity

function sightAt(x: number, y: number): Sight {
  const found = document.elementsFromPoint(x, y).find(element => element !== shield)
  const control = found?.closest(CONTROLS) ?? found
  const around = control?.parentElement
  if (!control?.matches(CONTROLS)) return { control, name: '', around }
  // A sum or a countdown that runs in a button leaves it the same.
  const words = () => control.textContent!.replace(/\P{Letter}/gu, '')
  return { control, name: control.getAttribute('aria-label') ?? words(), around }
}

let covering: Animation | undefined

function cover(left: number, top: number, width: number, height: number, moment = MOMENT) {
  Object.assign(shield.style, { left: `${left}px`, top: `${top}px`, width: `${width}px`, height: `${height}px` })
  covering?.cancel()
  covering = shield.animate({ visibility: ['visible', 'visible'] }, moment)
}

/** For work that was done at once and has changed nothing on screen: its button takes no second tap for a moment. */
export function shieldLastTap(moment = MOMENT) {
  if (spot) cover(spot.x - REACH, spot.y - REACH, 2 * REACH, 2 * REACH, moment)
}

/** For what comes up unasked, perhaps beneath a finger that aims at something else. */
export const shieldScreen = () => cover(0, 0, innerWidth, innerHeight)

/** Whether a question that is put now comes so late that nobody waits for it. */
export const isUnasked = () => performance.now() - lastAct > UNASKED_AFTER

function look() {
  if (!spot) return
  const { sight } = spot
  spot.sight = sightAt(spot.x, spot.y)
  const { control, name, around } = spot.sight
  if (control !== sight.control || name !== sight.name) shieldLastTap(around === sight.around ? LONG_MOMENT : MOMENT)
}

/** Lets the rule hold for the whole document. */
export function guardTaps() {
  // Beside the body, where the page's own changes are watched.
  document.documentElement.append(shield)
  const watched = ['class', 'style', 'disabled', 'aria-label']
  new MutationObserver(look).observe(document.body, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: watched,
  })
  const act = ({ timeStamp }: Event) => (lastAct = timeStamp)
  addEventListener('keydown', act, true)
  addEventListener(
    'click',
    event => {
      act(event)
      const { detail, clientX: x, clientY: y } = event
      // The keyboard and scripts press without a finger.
      if (detail > 0) spot = { x, y, sight: sightAt(x, y) }
    },
    true,
  )
  // A page that was scrolled has brought something else there by the finger itself.
  for (const type of ['wheel', 'touchmove']) addEventListener(type, () => (spot = undefined), { passive: true })
}
