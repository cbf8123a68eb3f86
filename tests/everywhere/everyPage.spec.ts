/**
 * Every page stands bad answers, and hides nothing from a screen reader or a script. A new page is found by itself;
 * `-g "pages of stock"` opens those of one area.
 */
import { existsSync, readdirSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type { AxeResults, RunOptions } from 'axe-core'
import { expect, test } from '../shop'
import { missedTaps } from './missedTaps'

const trials = ['bare', 'every request lost', 'every data null', 'every field null'] as const
type Trial = (typeof trials)[number]

declare global {
  interface Window {
    servers: { trial: Trial; pending: number }
    axe: { run(options: RunOptions): Promise<AxeResults> }
  }
}

/** Spoils the answers inside the page, which costs no round trip to the test. */
function spoilAnswers() {
  const honestFetch = window.fetch
  window.servers = { trial: 'bare', pending: 0 }

  /** What tells a record from others stays, and so do flags: they decide which of its other fields are shown. */
  const emptied = (data: unknown): unknown => {
    if (Array.isArray(data)) return data.map(emptied)
    if (typeof data !== 'object' || data === null) return data
    const kept = /^(id|goodsId|baseGoodsId|goodsName|packageLevel|orderNo)$/
    return Object.fromEntries(
      Object.entries(data).map(([name, value]) => [
        name,
        kept.test(name) || typeof value === 'boolean'
          ? value
          : Array.isArray(value) && value.length
            ? emptied(value)
            : null,
      ]),
    )
  }

  window.fetch = async (...request) => {
    const { trial } = window.servers
    if (String(request[0]).includes('/demo/control/')) return honestFetch(...request)
    if (trial === 'every request lost') throw new TypeError('Failed to fetch')
    if (trial === 'every data null') return Response.json({ code: 1, msg: null, data: null, dataExtend: null })
    window.servers.pending++
    try {
      const response = await honestFetch(...request)
      const text = await response.text()
      if (trial === 'bare' || !text.startsWith('{')) return new Response(text || null, response)
      const answer = JSON.parse(text)
      return Response.json({ ...answer, data: emptied(answer.data), dataExtend: emptied(answer.dataExtend) }, response)
    } finally {
      window.servers.pending--
    }
  }
}

/** Waits until the page is drawn and has had nothing to wait for during some frames; tells what is wrong with it then. */
const faultOnceSettled = (page: Page) =>
  page.evaluate(async () => {
    const app = document.getElementById('app')!
    /** The end of a long list says "正在加载" until it is scrolled to. */
    function isWaitingInView(end: Element) {
      const { left, width, top } = end.getBoundingClientRect()
      return end.textContent?.includes('正在加载') && end.contains(document.elementFromPoint(left + width / 2, top + 1))
    }
    function unsettled() {
      if (!app.firstElementChild) return 'nothing is drawn'
      if (window.servers.pending > 0) return 'requests never end'
      const indicator = app.querySelector('.busy, .adm-skeleton, .adm-spin-loading, .adm-dot-loading')
      if (indicator || [...app.querySelectorAll('.adm-infinite-scroll')].some(isWaitingInView))
        return 'an indicator stays'
    }
    const deadline = performance.now() + 30_000
    for (let calmFrames = 0; calmFrames < 3; ) {
      await new Promise(requestAnimationFrame)
      const fault = unsettled()
      if (fault && performance.now() > deadline) return fault
      calmFrames = fault ? 0 : calmFrames + 1
    }
    if (app.textContent?.includes('页面出错了')) return 'the page broke'
  })

/** Controls and pictures without a role or a name, texts too pale to be read, and the like. */
const barriers = (page: Page) =>
  page.evaluate(async () => {
    // The one rule left out costs as much as all others, and asks for landmarks around every word.
    const rules = { region: { enabled: false } }
    const { violations } = await window.axe.run({ resultTypes: ['violations'], iframes: false, preload: false, rules })
    return violations.flatMap(({ help, nodes }) => nodes.map(({ html }) => `${help}: ${html}`))
  })

const areas = readdirSync('src').filter(area => existsSync(`src/${area}/pages`))

for (const area of areas) {
  const names = readdirSync(`src/${area}/pages`).flatMap(file => /^(.*)\.tsx$/.exec(file)?.[1] ?? [])

  test(`the pages of ${area} stand bad answers`, async ({ shop, page, errors }) => {
    test.setTimeout(60_000 + names.length * 30_000)
    await page.addInitScript(spoilAnswers)
    await page.addInitScript({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') })
    // Its pages show nothing to a store that is no service point.
    if (area === 'subsidy') await shop.control('past')
    await shop.signIn()
    await faultOnceSettled(page)
    const signedIn = await page.evaluate(() => ({ ...localStorage }))
    // Pages that show one record ask nothing without an id. To most, this one is unknown.
    const { goodsId } = (await shop.ledger()).batches[0]
    const faults: string[] = []

    for (const name of names) {
      for (const trial of trials) {
        await page.evaluate(
          ({ signedIn, trial, address }) => {
            sessionStorage.clear()
            localStorage.clear()
            Object.assign(localStorage, signedIn)
            window.servers.trial = trial
            // The row that is tapped below may lead one step back, which must not be out of the shop.
            if (trial === 'every field null') history.pushState(null, '', address)
            else history.replaceState(history.state, '', address)
            dispatchEvent(new PopStateEvent('popstate'))
          },
          { signedIn, trial, address: trial === 'bare' ? `#/${name}` : `#/${name}?id=${goodsId}` },
        )
        let fault = await faultOnceSettled(page)
        // The first row hands its empty fields on to the page or dialog behind it.
        if (!fault && trial === 'every field null') {
          await page.evaluate(() => document.querySelector<HTMLElement>('.paged-list > li > *')?.click())
          fault = await faultOnceSettled(page)
        }
        const hidden = trial === 'bare' ? [...(await barriers(page)), ...(await missedTaps(page))] : []
        for (const found of new Set([fault, ...errors.splice(0), ...hidden]))
          if (found) faults.push(`${name}, ${trial}: ${found}`)
      }
    }
    expect(faults).toEqual([])
  })
}
