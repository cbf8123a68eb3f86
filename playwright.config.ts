import { defineConfig } from '@playwright/test'

const port = Number(process.env.SHOP_TEST_PORT ?? 4180)

/** Users' scenarios against the built shop and its demo world; each test has a world of its own. */
export default defineConfig({
  testDir: 'tests',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  retries: process.env.CI ? 1 : 0,
  timeout: 60_000,
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM_PATH || '/usr/bin/chromium' },
  },
  webServer: {
    command: `node scripts/start.mjs`,
    env: { SHOP_PORT: String(port) },
    url: `http://localhost:${port}`,
    timeout: 120_000,
  },
})
