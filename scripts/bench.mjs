// npm run bench: how quick the built shop is, measured in one run and told as ratios.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { salePicker } from './benchCart.mjs'
import { findChromium, installPackages, root } from './prepare.mjs'

installPackages()
const { build, preview } = await import('vite')
const { chromium } = await import('@playwright/test')

const outDir = mkdtempSync(join(tmpdir(), 'shop-bench-'))
await build({ root, logLevel: 'warn', build: { outDir } })
const server = await preview({ root, build: { outDir }, preview: { port: 0 } })
const browser = await chromium.launch({ executablePath: findChromium() })
const [baseURL] = server.resolvedUrls.local
const page = await browser.newPage({ baseURL, viewport: { width: 360, height: 740 } })
await page.context().addCookies([{ name: 'demoDevice', value: 'none', url: baseURL }])
// Counter terminals are slower than the machine that measures.
await (await page.context().newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })

const kilobytes = bytes => `${(bytes / 1024).toFixed(0)} KB`

async function signIn() {
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.waitForURL(/#\/index/)
}

/** Milliseconds until a page with this title has been painted: after a tap on its tile, or since its document was asked for. */
const painted = (title, tap) =>
  page.evaluate(
    ([title, tap]) =>
      new Promise((resolve, reject) => {
        setTimeout(() => reject(new Error(`${title} was not painted`)), 20_000)
        const start = tap ? performance.now() : 0
        const look = () => {
          const heading = document.querySelector('.page-head')?.textContent.includes(title)
          if (heading) requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)))
          else requestAnimationFrame(look)
        }
        if (tap) [...document.querySelectorAll('.menu-tile')].find(tile => tile.textContent === title).click()
        look()
      }),
    [title, tap],
  )

/** A page that is opened by a tap, against the same page loaded as a document. */
async function opening() {
  const taps = []
  const documents = []
  for (let round = 0; round < 9; round++) {
    await page.goto(`/?${round}#/index`)
    await page.getByRole('button', { name: '我的商品' }).waitFor()
    await page.waitForLoadState('networkidle')
    taps.push(await painted('我的商品', true))
    await page.reload({ waitUntil: 'commit' })
    documents.push(await painted('我的商品', false))
  }
  // The quickest rounds are those that nothing else on the machine disturbed.
  const [tap, document] = [Math.min(...taps), Math.min(...documents)]
  return `opening a page by a tap / as a document: ${(tap / document).toFixed(2)} (${tap.toFixed(0)} ms / ${document.toFixed(0)} ms; aim 0.25)`
}

/** What the browser loads before it comes to the first page's own chunk. */
function firstLoad() {
  const document = readFileSync(join(outDir, 'index.html'), 'utf8')
  const files = [...document.matchAll(/(?:src|href)="\.\/(assets\/[^"]+)"/g)].map(([, file]) => file)
  const size = files.reduce((sum, file) => sum + gzipSync(readFileSync(join(outDir, file))).length, 0)
  return `loaded before the first page's own chunk, gzipped: ${kilobytes(size)} (aim 130 KB)`
}

await signIn()
for (const measure of [opening, firstLoad, salePicker]) console.log(await measure())

await browser.close()
await server.close()
rmSync(outDir, { recursive: true })
process.exit()
