import { setTimeout as pause } from 'node:timers/promises'
import { expect, type Page, type Request } from '@playwright/test'
import type { Ledger } from '../demo/control/books'
import { paperText } from '../demo/host/paper'
import type { Device } from '../src/core/host/host'
import { now } from '../src/core/values/time'
import { test as base, keeperOf } from './browser'
import { watchErrors } from './errors'

export { expect }

const phones = {
  owner: '13800000001',
  clerk: '13800000002',
  branch: '13800000003',
  central: '13800000008',
  wholesaler: '13700000001',
  directSupplier: '13700000003',
  memberStore: '13700000006',
}
const password = 'demo1234'

/** Milliseconds that pass at a time: half a request's deadline. */
const STRIDE = 15_000

/** The shop as a user meets it, in a demo world that belongs to this test alone. */
export class Shop {
  constructor(
    readonly page: Page,
    readonly device: Device,
  ) {
    page.on('request', request => {
      if (request.resourceType() !== 'fetch') return
      this.requests.push(request)
      this.unanswered.add(request)
    })
    page.on('requestfinished', request => this.unanswered.delete(request))
    page.on('requestfailed', request => this.unanswered.delete(request))
  }

  /** Every request that the shop has sent to a server. */
  private readonly requests: Request[] = []
  private readonly unanswered = new Set<Request>()

  /** The payment terminal agrees by itself, and a plain browser is not asked. */
  private get asksForPrivacy() {
    return this.device === 'phone' || this.device === 'desktopTerminal'
  }

  /** Gets a session the short way, by the link that other apps use, and stands on the home page. */
  async signIn(as: keyof typeof phones = 'owner') {
    // Or the user before would come back by the host's kept sign-in, ahead of the link.
    await this.page.evaluate(() => window.VideZu?.DeleteLogin())
    await this.store({ token: undefined, toLogin: true, ...(this.asksForPrivacy && { agreePrivacy: true }) })
    await this.page.goto('/')
    await this.page.evaluate(link => {
      window.smsLogin?.(link)
    }, `tobrixerp://tobrix/login?userName=${phones[as]}&password=${password}`)
    await this.isHome()
  }

  /** The same through the sign-in page, for the scenarios about it. */
  async signInByHand(as: keyof typeof phones = 'owner') {
    await this.page.goto('/')
    if (this.asksForPrivacy) await this.page.getByRole('button', { name: '同意', exact: true }).click()
    await this.page.getByPlaceholder('请输入手机号').fill(phones[as])
    await this.page.getByPlaceholder('请输入密码').fill(password)
    await this.page.getByRole('button', { name: '登录', exact: true }).click()
    await this.isHome()
  }

  private async isHome() {
    await this.page.getByText('首页', { exact: true }).waitFor()
    await expect(this.page).toHaveURL(/#\/index/)
  }

  /** Writes keys: a text as it is, `undefined` removes, all else as JSON. The per-session store needs an open shop. */
  async store(keys: Record<string, unknown>, store: 'localStorage' | 'sessionStorage' = 'localStorage') {
    const page = this.page.url() === 'about:blank' ? keeperOf(this.page.context()) : this.page
    await page.evaluate(
      ({ keys, store }) => {
        for (const [name, value] of Object.entries(keys)) {
          if (value === undefined) window[store].removeItem(name)
          else window[store].setItem(name, typeof value === 'string' ? value : JSON.stringify(value))
        }
      },
      { keys, store },
    )
  }

  /** What a key of either store holds, parsed where it is JSON; null when it is absent. */
  async stored(name: string) {
    const text = await this.page.evaluate(name => sessionStorage.getItem(name) ?? localStorage.getItem(name), name)
    try {
      return JSON.parse(text ?? 'null')
    } catch {
      return text
    }
  }

  /** The bodies sent so far to a path that ends so, the newest last, each with its address's arguments. */
  sent = (path: string) =>
    this.requests
      .filter(request => new URL(request.url()).pathname.endsWith(path))
      .map(request => ({ ...Object.fromEntries(new URL(request.url()).searchParams), ...request.postDataJSON() }))

  /** Lets time pass at once. Only for timers that were set after `page.clock.install()`. */
  async passes(milliseconds: number) {
    for (let left = milliseconds; left > 0; left -= STRIDE) {
      if (left < milliseconds) await this.answersArrive()
      await this.page.clock.runFor(Math.min(left, STRIDE))
    }
  }

  /** Stops the played clock, for what must be done before the shop's next tick, however long a busy machine takes. */
  async standsStill() {
    await this.page.clock.pauseAt(await this.page.evaluate(() => Date.now() + 10_000))
  }

  /** Or they would miss their deadline only because time flies. One that is held back is not waited for long. */
  private async answersArrive() {
    const patience = Date.now() + 3000
    while (this.unanswered.size > 0 && Date.now() < patience) await pause(20)
    this.unanswered.clear()
  }

  /**
   * Opens a page by its address, as a menu does: not while a save covers the page, nor while the shop goes back after it,
   * which would lead away from the opened one. A request that is held back on purpose is not waited for long.
   */
  async open(address: string) {
    const cover = this.page.locator('.busy.covered')
    await cover.waitFor({ state: 'detached', timeout: 1000 }).catch(() => {})
    await this.page.locator('body:not(.leaving)').waitFor()
    await this.page.evaluate(hash => {
      location.hash = hash
    }, `#/${address}`)
  }

  /** Does something to the demo world: see demo/control/. */
  async control(action: string, data: object = {}) {
    const answer = await this.page.request.post(`/demo/control/${action}`, { data })
    return answer.json()
  }

  /** A colleague's page sends this to the ERP server, under the same rights. */
  async colleagueSends(path: string, data: object = {}) {
    const headers = { Authorization: `Bearer ${await this.stored('token')}` }
    const answer = await (await this.page.request.post(`/demo/erp/Api${path}`, { headers, data })).json()
    expect(answer).toMatchObject({ code: 1 })
    return answer.data
  }

  /**
   * The scanner reads a code, whether the page asked for a scan or not. `raw` is given where a label
   * holds more than its text. These and the next few need a `device` other than "none".
   */
  scans = (text: string, raw = text) => this.page.evaluate(([a, b]) => window.demoHost.scan(a, b), [text, raw])

  /** The customer pays what the payment terminal asks for; fails when it asks for nothing. */
  async paysOnTerminal() {
    await this.page.waitForFunction(() => window.demoHost.question?.kind === 'payment')
    await this.page.evaluate(() => window.demoHost.pay())
  }

  /** An identity card is laid on the reader. */
  laysCard = (card: { name?: string; idCard?: string; addr?: string } = {}) =>
    this.page.evaluate(data => window.demoHost.readCard(data), card)

  /** The words of everything printed, a text for each paper, the newest last. */
  printed = async (): Promise<string[]> =>
    (await this.page.evaluate(() => window.demoHost.papers)).map(paper => paperText(paper))

  /** The page that the customer display shows, as its text; undefined while it is dark. */
  customerDisplay = () => this.page.evaluate(() => window.demoHost.display)

  /** What the page had the host do outside: openCashBox, phoneCall, openBrowser and their values. */
  hostCalls = () => this.page.evaluate(() => window.demoHost.calls)

  /** What the servers have booked: stock, members, documents. */
  ledger = (): Promise<Ledger> => this.control('ledger')

  /** What the ledger holds of a goods in the shop's own warehouse, and of a member. */
  async booked(goodsId: string, memberId: string) {
    const { batches, members } = await this.ledger()
    const own = batches.filter(batch => batch.goodsId === goodsId && batch.wareHouseId === 'ck-1')
    const { accountAmount, accountScore } = members.find(({ id }) => id === memberId)!
    return { stock: own.reduce((sum, batch) => sum + batch.count, 0), accountAmount, accountScore }
  }
}

const [MINUTE, DAY] = [60_000, 86_400_000]

export const test = base.extend<{ shop: Shop; device: Device; errors: string[]; today: undefined }>({
  device: ['none', { option: true }],
  /** What a scenario has sold is of today when it reads the reports: none begins in the last minute of a day. */
  today: [
    async ({ baseURL: _ }, use) => {
      const left = DAY - (now().getTime() % DAY)
      if (left < MINUTE) await pause(left)
      await use(undefined)
    },
    { auto: true, timeout: 2 * MINUTE },
  ],
  /** Whatever is left in here fails the scenario. */
  errors: [
    async ({ page }, use) => {
      const errors = await watchErrors(page)
      await use(errors)
      expect(errors, 'errors in the console').toEqual([])
    },
    { auto: true },
  ],
  shop: async ({ page, context, baseURL, device }, use, info) => {
    await context.addCookies([
      { name: 'demoWorld', value: `${info.testId}-${info.retry}`, url: baseURL! },
      { name: 'demoDevice', value: device, url: baseURL! },
      { name: 'demoPanel', value: 'none', url: baseURL! },
    ])
    await use(new Shop(page, device))
  },
})
