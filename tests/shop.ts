import { test as base, expect, type Page } from '@playwright/test'

export { expect }

type Device = 'phone' | 'desktopTerminal' | 'paymentTerminal' | 'none'

/** The shop as a user meets it, in a demo world that belongs to this test alone. */
export class Shop {
  constructor(readonly page: Page) {}

  /** Signs in and stands on the home page. */
  async signIn(as: 'owner' | 'clerk' | 'branch' = 'owner') {
    await this.page.goto('/')
    await this.page
      .getByPlaceholder('请输入手机号')
      .fill({ owner: '13800000001', clerk: '13800000002', branch: '13800000003' }[as])
    await this.page.getByPlaceholder('请输入密码').fill('demo1234')
    await this.page.getByRole('button', { name: '登录' }).click()
    await expect(this.page).toHaveURL(/#\/index/)
  }

  /** Opens a page by its address, as a menu does. */
  async open(address: string) {
    await this.page.evaluate(hash => {
      location.hash = hash
    }, `#/${address}`)
  }

  /** Does something to the demo world: see `answerControl` in demo/server.ts. */
  async control(action: string, data: object = {}) {
    const answer = await this.page.request.post(`/demo/control/${action}`, { data })
    return answer.json()
  }

  /** What the servers have booked: stock, members, documents. */
  ledger = () => this.control('ledger')
}

export const test = base.extend<{ shop: Shop; device: Device }>({
  device: ['none', { option: true }],
  shop: async ({ page, context, baseURL, device }, use, info) => {
    await context.addCookies([
      { name: 'demoWorld', value: `${info.testId}-${info.retry}`, url: baseURL! },
      { name: 'demoDevice', value: device, url: baseURL! },
    ])
    await use(new Shop(page))
  },
})
