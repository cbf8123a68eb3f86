/** What a host gets: `npm run build`, served from a folder below the root, with the servers at another origin. */
import { execFile } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join } from 'node:path'
import { promisify } from 'node:util'
import { press, told } from '../screen'
import { expect, test } from '../shop'

/**
 * Begins and ends with a slash, so a file's name can be appended as it is and the sum is the path
 * that the browser asks for.
 */
const FOLDER = '/apps/shop/'
const types: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }

/**
 * Maps the path of a request to the file's bytes: `assets/a.js` is found under
 * `/apps/shop/assets/a.js`. The recursive listing names folders too, which cannot be read as
 * files; having no extension, they are dropped.
 */
const filesOf = (folder: string) =>
  new Map(
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(name => extname(name))
      .map(name => [FOLDER + name, readFileSync(join(folder, name))]),
  )

test('the build holds nothing of the demo world, and signs in from any folder', async ({ page, baseURL }, info) => {
  // Five minutes, because the whole build runs inside this test.
  test.setTimeout(300_000)
  const SHOP_DIST = info.outputPath('dist')
  const env = { ...process.env, SHOP_DIST, SHOP_baseRequestUrl: `${baseURL}/demo/erp` }
  await promisify(execFile)('npm', ['run', 'build'], { env })
  const files = filesOf(SHOP_DIST)
  const ofDemo = /demoHost|demoWorld|demo1234|13800000001|孙桂芳|演示服务器/
  // Compares names instead of contents, so a failure lists the files concerned and does not print
  // whole bundles.
  expect([...files].filter(([, content]) => ofDemo.test(String(content))).map(([name]) => name)).toEqual([])

  const missed: string[] = []
  const host = createServer(({ url = '' }, response) => {
    // The services that this build was not told of are asked here too, and are absent.
    if (!files.has(url) && !url.startsWith('/demo/')) missed.push(url)
    response.writeHead(files.has(url) ? 200 : 404, { 'Content-Type': types[extname(url)] ?? 'text/plain' })
    response.end(files.get(url))
  }).listen(0)
  try {
    // The host listens on port 0, which lets the system pick a free one; the real number has to be
    // asked for.
    await page.goto(`http://localhost:${(host.address() as AddressInfo).port}${FOLDER}index.html`)
    await page.getByPlaceholder('请输入手机号').fill('13800000001')
    await page.getByPlaceholder('请输入密码').fill('demo1234')
    await press(page, '登录')
    await told(page, '首页')
    // Only the hash changes, so the page moves on without being loaded anew and the sign-in just
    // made carries over.
    await page.evaluate(() => (location.hash = '#/wodeshangpin'))
    await told(page, '草甘膦水剂')
    expect(missed).toEqual([])
  } finally {
    host.close()
  }
})
