import type { Page } from '@playwright/test'

/**
 * The errors that reach the console from now on; the browser's own notes on lost requests are none.
 * An empty field that shows on screen as "null", "undefined" or "NaN" is one too.
 */
export async function watchErrors(page: Page): Promise<string[]> {
  const errors: string[] = []
  page.on('pageerror', error => errors.push(error.stack || error.message))
  page.on('console', message => {
    if (message.type() === 'error' && !message.text().startsWith('Failed to load resource')) errors.push(message.text())
  })
  await page.addInitScript(reportEmptyFields)
  return errors
}

function reportEmptyFields() {
  const emptyField = /.{0,20}(null|undefined|NaN|\[object Object\]).{0,20}/
  new MutationObserver(changes => {
    for (const { type, target, addedNodes } of changes) {
      for (const node of type === 'characterData' ? [target] : addedNodes) {
        const found = emptyField.exec(node.textContent ?? '')
        const element = node instanceof Element ? node : node.parentElement
        if (found && element?.closest('body') && !element.closest('script')) console.error(`on screen: ${found[0]}`)
      }
    }
  }).observe(document, { subtree: true, childList: true, characterData: true })
}
