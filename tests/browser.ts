/**
 * Most of a short scenario's cost is a new renderer that fetches and compiles the shop. So a worker keeps one
 * browser context, in which an empty page holds renderer and caches, and each scenario gets a new tab with
 * empty stores and no cookies. Routes and scripts belong on the page: the context outlives the scenario.
 */
import { type BrowserContext, test as base, type Page } from '@playwright/test'
import { keepShortTexts } from './ear'

/** The empty page. It shares the persistent store with the shop, also before the shop is opened. */
export const keeperOf = (context: BrowserContext): Page => context.pages()[0]

/** A clock that a scenario has installed cannot be taken out again. */
const hasRealClock = () => String(setTimeout).includes('[native code]')

export const test = base.extend<object, { kept: { context?: BrowserContext; options?: string } }>({
  kept: [({ browser: _ }, use) => use({}), { scope: 'worker' }],

  context: async ({ browser, kept, hasTouch, isMobile, userAgent, deviceScaleFactor, timezoneId }, use) => {
    const options = JSON.stringify([hasTouch, isMobile, userAgent, deviceScaleFactor, timezoneId])
    if (!kept.context || kept.options !== options || !(await keeperOf(kept.context).evaluate(hasRealClock))) {
      await kept.context?.close()
      kept.options = options
      kept.context = await browser.newContext()
      // Saving data, the shop fetches no page before it is opened.
      await kept.context.addInitScript(() =>
        Object.defineProperty(navigator, 'connection', { value: { saveData: true } }),
      )
      await kept.context.addInitScript(keepShortTexts)
      await (await kept.context.newPage()).goto('/demo/empty')
    }
    const { context } = kept
    await Promise.all([
      keeperOf(context).evaluate(() => localStorage.clear()),
      context.clearCookies(),
      context.clearPermissions(),
      context.unrouteAll(),
      context.setOffline(false),
    ])
    await use(context)
    for (const page of context.pages().slice(1)) {
      // A request may still be on its way through a route of the scenario, which would fail with the page.
      await page.unrouteAll({ behavior: 'ignoreErrors' })
      await page.close()
    }
  },

  page: async ({ context, viewport }, use) => {
    const page = await context.newPage()
    if (viewport) await page.setViewportSize(viewport)
    await use(page)
  },
})
