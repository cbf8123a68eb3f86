/**
 * A scenario is quicker than any hand: two of its clicks at one spot may be a double tap to the shop, which then
 * ignores the second (`src/core/input/taps.ts`). So a locator does what a person does whose tap was not taken: it
 * lets the moment pass and taps again. A hurried finger is `page.touchscreen.tap`, which is left as it is.
 */
import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from '@playwright/test'
import { REPEAT_WITHIN } from '../src/core/input/taps'

declare global {
  interface Window {
    /** Tells once that the last tap has not reached the page. Where it led back, the page found there stands by then. */
    wasTapIgnored?(): Promise<boolean>
    /** Waits for the page to which the shop goes back. */
    hasArrived?(): Promise<unknown>
  }
}

/** Runs in the browser, before the shop and before a played clock. */
export function watchTaps() {
  // A hand moves in real time, also while a scenario holds the clock.
  Object.defineProperty(UIEvent.prototype, 'timeStamp', Object.getOwnPropertyDescriptor(Event.prototype, 'timeStamp')!)
  let isIgnored = false
  let isFinger = false
  addEventListener('pointerdown', event => (isFinger = event.pointerType === 'touch'), true)
  // The second half of a double click is meant to be too quick.
  addEventListener('mousedown', event => (isIgnored ||= isFinger || event.detail < 2), true)
  document.addEventListener('mousedown', () => (isIgnored = false), true)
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
  window.wasTapIgnored = async () => {
    await arrival
    const answer = isIgnored
    isIgnored = false
    return answer
  }
}

// The tap may have led out of the document.
const wasIgnored = (page: Page) => page.evaluate(() => window.wasTapIgnored?.()).catch(() => false)

let isTaught = false

/** Holds for all locators of this worker. */
export function tapAsPerson(page: Page) {
  if (isTaught) return
  isTaught = true
  const locators = Object.getPrototypeOf(page.locator('body'))
  for (const action of ['click', 'dblclick', 'tap', 'check', 'uncheck']) {
    const act = locators[action]
    locators[action] = async function (this: Locator, options?: object) {
      // `check` fails when its click has changed nothing.
      const attempt = act.call(this, options)
      await attempt.catch(() => {})
      if (!(await wasIgnored(this.page()))) return attempt
      await pause(REPEAT_WITHIN)
      return act.call(this, options)
    }
  }
}
