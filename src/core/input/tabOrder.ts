/** Where the tab key leads while something lies over the page. */

/** What may lie over the page, the newest last. */
const PANELS = '[role=dialog]'
const STOPS = 'button, input, select, textarea, summary, a[href], [tabindex]'

const isShown = (element: Element) => element.getClientRects().length > 0

const topmostPanel = () => [...document.querySelectorAll(PANELS)].filter(isShown).pop()

/** Whether something lies over what has the focus. */
export const liesBeneath = (target: EventTarget | null) =>
  target instanceof Element && target !== document.body && topmostPanel()?.contains(target) === false

/**
 * While a panel or question lies over the page, the tab key goes round within it. Beneath it the focus would be out
 * of sight, on buttons that cancel and delete.
 */
export function keepOnTop(event: KeyboardEvent) {
  const panel = topmostPanel()
  if (!panel) return
  const stops = [...panel.querySelectorAll<HTMLElement>(STOPS)].filter(
    stop => stop.tabIndex >= 0 && !stop.matches(':disabled') && isShown(stop),
  )
  const [first, last] = event.shiftKey ? [stops[stops.length - 1], stops[0]] : [stops[0], stops[stops.length - 1]]
  const focused = document.activeElement
  if (focused !== last && panel.contains(focused)) return
  event.preventDefault()
  first?.focus()
}
