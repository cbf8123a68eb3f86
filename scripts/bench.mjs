// npm run bench: how quick the built shop is in a browser whose processor is slowed fourfold, as a counter terminal's is.
// Times are medians, and told as ratios where the machine would else decide.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { findChromium, installPackages, root } from './prepare.mjs'

// Builds the shop into a temporary folder, serves it, and drives a slowed browser through a list
// of measures, each of which returns a line to print. Most of them share one signed-in page, so
// their order counts: searchKey types into the picker that largeStock leaves open. Times are taken
// inside the page by the helpers of inPage, which end at a painted frame. firstSale opens contexts
// of its own to start with nothing kept.
installPackages()
/**
 * These are imported here and not at the top because static imports would be resolved before
 * installPackages has run.
 */
const { build, preview } = await import('vite')
const { chromium } = await import('@playwright/test')

/** Answers that stand in for the demo world's, by path. The server gives them: a route in the browser would be measured too. */
const standIns = new Map()
const largeAnswers = {
  name: 'large-answers',
  enforce: 'pre',
  // The handler is added at once, not in a returned function, so it comes ahead of the preview
  // server's own. It matches the whole URL, so a request with a query string would pass it by.
  configurePreviewServer(server) {
    server.middlewares.use((request, response, next) => {
      const standIn = standIns.get(request.url)
      if (standIn) response.end(standIn())
      else next()
    })
  },
}

const outDir = mkdtempSync(join(tmpdir(), 'shop-bench-'))
await build({ root, logLevel: 'warn', build: { outDir } })
/**
 * Port 0 leaves the choice to the system, so the address is read back from the server.
 */
const server = await preview({ root, plugins: [largeAnswers], build: { outDir }, preview: { port: 0 } })
const browser = await chromium.launch({ executablePath: findChromium() })
const [baseURL] = server.resolvedUrls.local
const page = await browser.newPage({ baseURL, viewport: { width: 360, height: 740 } })
await page.context().addCookies([{ name: 'demoDevice', value: 'none', url: baseURL }])
const device = await slowDevice(page)

/**
 * The session is returned because setDistance sends its settings through the same one.
 */
async function slowDevice(page) {
  const device = await page.context().newCDPSession(page)
  await device.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return device
}

/** Milliseconds to the server. */
const VILLAGE = 100
/**
 * A throughput of -1 sets no limit, so latency alone changes, and 0 takes the distance away again.
 */
const setDistance = (device, latency) =>
  device.send('Network.emulateNetworkConditions', {
    offline: false,
    downloadThroughput: -1,
    uploadThroughput: -1,
    latency,
  })

/**
 * This function is sent to the browser as text and run in every new document before the shop's
 * scripts, so it can use nothing from this module.
 */
function inPage() {
  /** The time at which the first frame in which something holds has been painted. */
  window.painted = holds =>
    new Promise((resolve, reject) => {
      setTimeout(() => reject(new Error(`never painted: ${holds}`)), 60_000)
      // An animation frame callback runs before its frame is painted. A message posted from it is
      // handled afterwards, so the time read there includes the painting.
      const afterFrame = new MessageChannel()
      afterFrame.port1.onmessage = () => resolve(performance.now())
      const look = () => (holds() ? afterFrame.port2.postMessage(0) : requestAnimationFrame(look))
      requestAnimationFrame(look)
    })
  window.rowCount = () => document.querySelectorAll('.page-body li').length
  window.buttonOf = text => [...document.querySelectorAll('button')].find(button => button.textContent.includes(text))
  window.goodsHeading = () => document.querySelector('h1')?.textContent === '我的商品'
  // The wait must begin with the document, since a call from outside would come too late for a
  // quick page. It is set up for the two addresses that are measured as documents.
  if (location.hash === '#/wodeshangpin') window.documentPainted = painted(goodsHeading)
  if (location.hash === '') window.documentPainted = painted(() => buttonOf('登录'))
}
await page.addInitScript(inPage)

/**
 * Sorts a copy and takes the middle, the fourth of seven. No times at all give undefined, which
 * timeKeys allows for.
 */
const median = times => [...times].sort((a, b) => a - b)[times.length >> 1]
/**
 * Parts of 30 and 100 ms read "0.30 (30 ms / 100 ms)".
 */
const ratio = (part, whole) => `${(part / whole).toFixed(2)} (${part.toFixed(0)} ms / ${whole.toFixed(0)} ms)`

/** Measures two things in turns, so that whatever else the machine does falls on both. */
async function compare(rounds, first, second) {
  const times = [[], []]
  for (let round = 0; round < rounds; round++) {
    times[0].push(await first())
    times[1].push(await second())
  }
  return ratio(...times.map(median))
}

/**
 * Changing the hash moves within the running shop and loads no new document.
 */
const open = (address, tab = page) => tab.evaluate(address => location.assign(`#/${address}`), address)

/** Opens a page for the demo world's answer to one of its requests, as a pattern for a larger one. */
async function patternOf(address, path) {
  // Leaving for another page first makes the next opening a real change of page. The wait for the
  // answer starts together with the opening, so a quick answer is not missed.
  await open('wode')
  const [answer] = await Promise.all([page.waitForResponse(`**${path}`), open(address)])
  return (await answer.json()).data
}

async function signIn(page) {
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.waitForURL(/#\/index/)
}

async function opening() {
  // Going to an address that differs in its hash alone loads nothing, hence the reload, which
  // gives each round a fresh document. The tap is made inside the page, so the time holds nothing
  // of the way from this script to the browser.
  async function byTap() {
    await page.goto('/#/index')
    await page.reload({ waitUntil: 'networkidle' })
    return page.getByRole('button', { name: '我的商品' }).evaluate(async tile => {
      const start = performance.now()
      tile.click()
      return (await painted(goodsHeading)) - start
    })
  }
  // This relies on byTap having run just before: the page then stands at the goods list, and the
  // reload opens that as a document. The distance is reset at the end, or the next tap would be
  // measured with it.
  async function asDocument() {
    await setDistance(device, VILLAGE)
    await page.reload({ waitUntil: 'commit' })
    const time = await page.evaluate(() => documentPainted)
    await setDistance(device, 0)
    return time
  }
  return `a page by a tap / as a document in a village: ${await compare(7, byTap, asDocument)}; aim 0.3`
}

/** 10,000 lines of 4,000 goods in the picker of a sale. */
async function largeStock() {
  const path = '/demo/erp/Api/StoreBatch/GetBatchs'
  const lines = await patternOf('xiaoshou_lingshou_xzhp', path)
  // The goods have 3, 2, 2 and 3 package levels in turn, 2.5 on average, so 4,000 of them make
  // 10,000 lines.
  const data = Array.from({ length: 4000 }, (_, index) =>
    Array.from({ length: [3, 2, 2, 3][index % 4] }, (_, level) => ({
      ...lines[index % lines.length],
      id: `${index}-${level}`,
      baseGoodsId: `${index}-0`,
      packageLevel: level + 1,
      goodsQuantity: (index * 7 + level) % 50,
    })),
  ).flat()
  // The answer is made into text once, beforehand, so that this work is not part of the measured
  // time.
  const answer = JSON.stringify({ code: 1, msg: '', data, dataExtend: null })
  standIns.set(path, () => answer)

  async function toRows() {
    await open('wode')
    // The old picker must be gone first, or its rows would count as the new ones.
    await page.waitForFunction(() => !document.querySelector('.search-head'))
    return page.evaluate(async path => {
      // With the earlier entries cleared, the first one found for the path is this opening's
      // request.
      performance.clearResourceTimings()
      location.assign('#/xiaoshou_lingshou_xzhp')
      const end = await painted(rowCount)
      return end - performance.getEntriesByName(location.origin + path)[0].startTime
    }, path)
  }
  const bare = () =>
    page.evaluate(async path => {
      const start = performance.now()
      await (await fetch(path, { method: 'POST' })).json()
      return performance.now() - start
    }, path)
  return `10,000 stock lines from request to painted rows / their bare fetch and parse: ${await compare(5, toRows, bare)}; aim 2`
}

/** From a key in the search line to its paint, without the wait for the next frame to begin, which is nobody's work. */
async function timeKeys() {
  const field = page.locator('.search-line input')
  await field.evaluate(input => {
    window.keyTimes = []
    window.rowTimes = []
    let start
    // Rows may be drawn later than the key itself, so their changes are timed apart, from the same
    // start.
    new MutationObserver(async () => rowTimes.push((await painted(() => true)) - start)).observe(
      document.querySelector('.page-body'),
      { childList: true, subtree: true },
    )
    // This event comes before the field changes, so the time includes the shop's own handling of
    // the input.
    input.addEventListener('beforeinput', async () => {
      start = performance.now()
      let idle = 0
      window.addEventListener(
        'input',
        () => {
          // The listener sits on the window, so it runs after the field's own handlers. From here
          // to the next frame the browser merely waits, and that span is taken off.
          const handled = performance.now()
          requestAnimationFrame(() => {
            idle = performance.now() - handled
          })
        },
        { once: true },
      )
      keyTimes.push((await painted(() => true)) - start - idle)
    })
  })
  await field.focus()
  // Two letters and two deletions, five times over, make twenty keys and leave the field as it
  // was. Each key is held for 400 ms, which gives its work time to finish before the next.
  for (const key of Array(5).fill(['c', 'g', 'Backspace', 'Backspace']).flat())
    await page.keyboard.press(key, { delay: 400 })
  // The row time is missing if no row changed, and the optional call keeps that from failing.
  return (await page.evaluate(() => [keyTimes, rowTimes])).map(times => median(times)?.toFixed(0))
}

/** Among the lines of `largeStock`. */
async function searchKey() {
  const [key, rows] = await timeKeys()
  return `a key of the search among them to its paint: ${key} ms; aim 17 ms, one frame. To that of its rows: ${rows} ms`
}

/** The most that a bulk SMS lists: as the list opens, and once it was scrolled to its end. */
async function recipientKey() {
  const data = Array.from({ length: 2000 }, (_, id) => ({ id, memberName: `会员${id}`, phoneNumber: `${139e8 + id}` }))
  const answer = JSON.stringify({ code: 1, data, totalCount: data.length, dataExtend: data.length })
  standIns.set('/demo/erp/Api/Member/SendSMSSearch', () => answer)
  await open('phoneMumber')
  await page.getByRole('button', { name: '全选 2000 位会员' }).click()
  // Timed before any scrolling, while the list is as it opened.
  const [atFirst] = await timeKeys()
  // Scrolls again at each check until all 2,000 rows are in the page, as more are drawn on the way
  // down.
  await page.waitForFunction(all => {
    document.querySelector('.page-body').scrollBy(0, 10_000)
    return rowCount() === all
  }, data.length)
  const [atLast] = await timeKeys()
  return `a key of the search among 2,000 recipients: ${atFirst} ms, with all of them drawn ${atLast} ms; aim 17 ms`
}

/** Five pages around each end stand for it. */
async function longList() {
  const path = '/demo/erp/Api/Goods/List'
  const rows = await patternOf('wodeshangpin', path)
  // The count runs on through all answers, so no two rows share an id although the pages repeat
  // the same goods.
  let made = 0
  standIns.set(path, () =>
    JSON.stringify({ code: 1, totalCount: 5000, data: rows.map(row => ({ ...row, id: String(made++) })) }),
  )
  await patternOf('wodeshangpin', path)
  const times = await page.evaluate(async path => {
    await painted(rowCount)
    const body = document.querySelector('.page-body')
    const times = []
    // The first time belongs to page 2 and the 101st to page 102, so the last five are pages 98 to
    // 102, with the 100th in their middle.
    while (times.length < 101) {
      const rows = rowCount()
      performance.clearResourceTimings()
      body.scrollTo(0, body.scrollHeight)
      const end = await painted(() => rowCount() > rows)
      times.push(end - performance.getEntriesByName(location.origin + path)[0].startTime)
    }
    return times
  }, path)
  return `the 100th page of a list / the second: ${ratio(median(times.slice(-5)), median(times.slice(0, 5)))}; aim 2`
}

/** A village phone, just after an update: nothing is kept, and no page fetched ahead. */
async function firstSale() {
  let files = 0
  const times = { signInPage: [], goods: [], checkout: [] }
  for (let round = 0; round < 5; round++) {
    // A new context has an empty cache and no cookies, so the cookie, the helpers and the slowing
    // are set up again.
    const context = await browser.newContext({ baseURL, viewport: { width: 360, height: 740 } })
    await context.addCookies([{ name: 'demoDevice', value: 'none', url: baseURL }])
    const page = await context.newPage()
    await page.addInitScript(inPage)
    await page.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { saveData: true } }))
    await setDistance(await slowDevice(page), VILLAGE)
    page.on('request', request => request.url().includes('/assets/') && files++)

    await page.goto('/')
    times.signInPage.push(await page.evaluate(() => documentPainted))
    await signIn(page)
    await page.waitForLoadState('networkidle')
    // The count restarts once signing in has settled, so it holds the files loaded for the sale,
    // and those of the last round are what is told.
    files = 0
    times.goods.push(
      await page.evaluate(async () => {
        const start = performance.now()
        location.assign('#/xiaoshou_lingshou_xzhp')
        return (await painted(rowCount)) - start
      }),
    )
    await page.getByLabel(/^增加/).first().click()
    await page.getByRole('button', { name: '下一步' }).click()
    times.checkout.push(
      await page.getByText('[匿名]', { exact: true }).evaluate(async buyer => {
        const start = performance.now()
        buyer.click()
        return (await painted(() => buttonOf('提交订单'))) - start
      }),
    )
    await context.close()
  }
  // The medians come in the order in which the keys of times were written.
  const [signInPage, goods, checkout] = Object.values(times).map(median)
  return `the first sale: ${files} files; aim 10. Its goods / the sign-in page: ${ratio(goods, signInPage)}, its checkout: ${ratio(checkout, signInPage)}; aim 1`
}

/** What the browser loads before it knows the page. */
function shell() {
  // Reads the built index.html and adds up the gzipped sizes of the assets that its src and href
  // attributes name, so files loaded later by script are not counted.
  const document = readFileSync(join(outDir, 'index.html'), 'utf8')
  const files = [...document.matchAll(/(?:src|href)="\.\/(assets\/[^"]+)"/g)].map(([, file]) => file)
  const size = files.reduce((sum, file) => sum + gzipSync(readFileSync(join(outDir, file))).length, 0)
  return `the shell, gzipped: ${(size / 1024).toFixed(0)} KB; aim 110 KB`
}

try {
  await signIn(page)
  for (const measure of [shell, firstSale, opening, largeStock, searchKey, recipientKey, longList])
    console.log(await measure())
} finally {
  // Runs after a failed measure too, so that no browser, server or folder stays behind.
  await browser.close()
  await server.close()
  rmSync(outDir, { recursive: true })
}
// Ends the process even if something still keeps it running. After a failure this is not reached,
// and the error ends it instead.
process.exit()
