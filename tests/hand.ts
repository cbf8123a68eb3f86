/**
 * A scenario is quicker than any hand: it taps what has only just come up, which the shop takes for a tap that was meant
 * for something else (`src/core/input/taps.ts`). So a locator taps as a person does who looks first. Nobody waits for
 * that: by the time that events tell, each of its taps comes a moment after whatever is on screen. A hurried finger is
 * `page.touchscreen.tap`, which is left as it is, and so is the second half of a double click.
 */
import type { Locator, Page } from '@playwright/test'

declare global {
  interface Window {
    /** Waits for the page to which the shop goes back. */
    hasArrived?(): Promise<unknown>
  }
}

/** Runs in the browser, before the shop and before a played clock. */
export function watchTaps() {
  /** Longer than the shop lets anything rest. */
  const LOOK = 1500
  let looked = 0
  // A hand moves in real time, also while a scenario holds the clock.
  const { get } = Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!
  Object.defineProperty(UIEvent.prototype, 'timeStamp', {
    get() {
      return get!.call(this) + looked
    },
  })
  let isFinger = false
  addEventListener('pointerdown', event => (isFinger = event.pointerType === 'touch'), true)
  addEventListener('mousedown', event => (looked += isFinger || event.detail > 1 ? 0 : LOOK), true)
  // The way back takes a moment, in which the old page still stands and takes no tap for the next one.
  let arrival: Promise<unknown> | undefined
  const { setTimeout } = window
  const { go } = History.prototype
  History.prototype.go = function (steps) {
    arrival = new Promise(resolve => {
      addEventListener('popstate', resolve, { once: true })
      // A frame may have gone back in place of the page.
      setTimeout(resolve, 1000)
    })
    go.call(this, steps)
  }
  window.hasArrived = async () => arrival
}

let isTaught = false

/** Holds for all locators of this worker: whoever has tapped the way back waits for the page found there. */
export function tapAsPerson(page: Page) {
  if (isTaught) return
  isTaught = true
  const locators = Object.getPrototypeOf(page.locator('body'))
  for (const action of ['click', 'dblclick', 'tap', 'check', 'uncheck']) {
    const act = locators[action]
    locators[action] = async function (this: Locator, options?: object) {
      await act.call(this, options)
      // The tap may have led out of the document.
      await this.page()
        .evaluate(() => window.hasArrived?.())
        .catch(() => {})
    }
  }
}
