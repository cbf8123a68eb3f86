import type { Page } from '@playwright/test'

/**
 * Whether a tap lands on what it is aimed at: no text in sight lies under the control of something else, and a field can
 * be entered wherever its frame is.
 */
export const missedTaps = (page: Page) =>
  page.evaluate(() => {
    const faults = new Map<string, string>()
    /** Of rows that are alike, one is told. */
    const tell = (place: string, fault: string) => faults.has(place) || faults.set(place, fault)
    const nameOf = (control: Element) =>
      (control.getAttribute('aria-label') ?? control.textContent!).trim().slice(0, 16)

    const isInSight = ({ left, top, right, bottom, width, height }: DOMRect) =>
      width > 4 && height > 4 && left >= 0 && top >= 0 && right <= innerWidth && bottom <= innerHeight
    function isCutOff(element: Element | null, { left, top, right, bottom }: DOMRect) {
      for (let at = element; at; at = at.parentElement) {
        const edge = at.getBoundingClientRect()
        const isOutside =
          left < edge.left - 1 || right > edge.right + 1 || top < edge.top - 1 || bottom > edge.bottom + 1
        if (isOutside && getComputedStyle(at).overflow !== 'visible') return true
      }
    }
    /** Bars stay in place while the page runs beneath them. */
    function isOnBar(control: Element, text: Element) {
      for (let at: Element | null = control; at && !at.contains(text); at = at.parentElement)
        if (/sticky|fixed/.test(getComputedStyle(at).position) || at.matches('.page-head, .page-foot')) return true
    }

    function checkText({ data, parentElement: parent }: Text, box: DOMRect) {
      for (const [x, y] of [
        [0.5, 0.3],
        [0.5, 0.7],
        [0.15, 0.5],
        [0.85, 0.5],
      ]) {
        const hit = document.elementFromPoint(box.left + box.width * x, box.top + box.height * y)
        const control = hit?.closest(
          'button, a, label, input, select, textarea, [role=button], [role=switch], [role=tab]',
        )
        if (!control || control.contains(parent) || parent!.contains(control) || isOnBar(control, parent!)) continue
        const place = `${parent!.className}|${control.className}|${control.parentElement!.className}`
        tell(place, `"${data.trim().slice(0, 16)}" lies under "${nameOf(control)}"`)
      }
    }
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    while (texts.nextNode()) {
      const text = texts.currentNode as Text
      const { visibility, pointerEvents } = getComputedStyle(text.parentElement!)
      // A caption within a field, and a toast, let taps through.
      if (!text.data.trim() || visibility !== 'visible' || pointerEvents === 'none') continue
      const range = document.createRange()
      range.selectNodeContents(text)
      for (const box of range.getClientRects())
        if (isInSight(box) && !isCutOff(text.parentElement, box)) checkText(text, box)
    }

    for (const input of document.querySelectorAll<HTMLInputElement>('.input > input:enabled')) {
      const frame = input.parentElement!.getBoundingClientRect()
      for (const y of [frame.top + 5, frame.bottom - 5]) {
        const hit = document.elementFromPoint(frame.left + frame.width / 2, y)
        const isDead = hit === input.parentElement && !input.closest('label')
        if (isDead && isInSight(frame))
          tell('field', `the edge of "${input.getAttribute('aria-label') || input.placeholder}" is dead`)
      }
    }
    return [...faults.values()]
  })
