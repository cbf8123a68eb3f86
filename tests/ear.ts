/**
 * A short text stays two seconds, and on a busy machine a scenario may look only later. Its user would have read it: so
 * what has gone by itself since the last tap is kept for `told`.
 */
import type { Page } from '@playwright/test'

/** Runs in the browser. */
export function keepShortTexts() {
  /** Milliseconds that a text must stand before the next. One that is wiped off at once is a fault of the shop. */
  const READ_WITHIN = 1000
  let shown = { text: '', since: 0, isOld: false }
  let kept: HTMLElement | undefined

  new MutationObserver(() => {
    const text = document.querySelector('.adm-toast-main')?.textContent ?? ''
    if (text === shown.text) return
    const { isOld, since } = shown
    if (shown.text && !isOld && (!text || performance.now() - since >= READ_WITHIN)) keep(shown.text)
    shown = { text, since: performance.now(), isOld: false }
  }).observe(document, { subtree: true, childList: true, characterData: true })

  /** In an attribute, where no scenario takes it for a text of the page. */
  function keep(text: string) {
    kept ??= document.createElement('i')
    kept.style.cssText = 'position: fixed; width: 1px; height: 1px; pointer-events: none'
    kept.dataset.said = `${kept.dataset.said ?? ''}${text}\n`
    document.documentElement.prepend(kept)
  }

  function forget() {
    shown.isOld = true
    kept?.remove()
    kept = undefined
  }
  for (const act of ['pointerdown', 'keydown']) addEventListener(act, forget, true)
}

/** Stands where a short text has been read. */
export const said = (page: Page, text: string) => page.locator(`[data-said*=${JSON.stringify(text)}]`)
