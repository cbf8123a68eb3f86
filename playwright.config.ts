import { type AddressInfo, createServer } from 'node:net'
import { defineConfig } from '@playwright/test'
import { findChromium } from './scripts/prepare.mjs'

/** A port that nobody uses, so that several checkouts can be tested side by side. */
const freePort = () =>
  new Promise<string>(resolve => {
    const probe = createServer().listen(0, () => {
      const { port } = probe.address() as AddressInfo
      probe.close(() => resolve(String(port)))
    })
  })

// The workers read this file again, and inherit the port.
process.env.SHOP_TEST_PORT ??= await freePort()
const port = process.env.SHOP_TEST_PORT
process.env.CHROMIUM_PATH ||= findChromium()

/** Users' scenarios against the built shop and its demo world; each test has a world of its own. */
export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.spec.ts',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  workers: Number(process.env.SHOP_TEST_WORKERS) || '100%',
  retries: process.env.CI ? 1 : 0,
  // On a busy machine one step can take many seconds: a first upload draws its picture and compiles the storage client.
  timeout: 120_000,
  expect: { timeout: 30_000 },
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 360, height: 740 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    screenshot: 'only-on-failure',
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: {
      executablePath: process.env.CHROMIUM_PATH,
      args: [
        // One renderer for all tabs of a worker: see tests/browser.ts.
        '--process-per-site',
        // No graphics card played in software.
        ...['--disable-gpu', '--disable-software-rasterizer', '--in-process-gpu'],
        // A tab lives some seconds: optimising its code, and often clearing its memory, would take longer than they save.
        '--js-flags=--max-optimized-bytecode-size=0,--min-semi-space-size=32,--single-threaded-gc',
      ],
    },
  },
  webServer: {
    command: `node scripts/start.mjs`,
    env: { SHOP_PORT: port },
    url: `http://localhost:${port}`,
    timeout: 300_000,
  },
})
