/**
 * The panel at the edge of the screen where a person plays the world around the device. It lives in
 * a closed shadow tree: neither the shop's styles nor its tests ever meet it.
 */

import QRCode from 'qrcode'
import type { Person } from '../control/people'
import type { OfferedScan } from '../ledger/offeredScans'
import type { PolicyChoice } from '../ledger/policies'
import { spokenOrders } from '../ledger/spokenOrders'
import type { DemoHost } from './bridge'
import styles from './panel.css?inline'
import type { PaperLine } from './paper'

const devices = { phone: '手机', desktopTerminal: '台式收银机', paymentTerminal: '支付终端', none: '浏览器' }

const sayings = ['水稻得了稻瘟病', '蚜虫', ...Object.values(spokenOrders), '今天天气不错', '']

type Child = Node | string | false | undefined

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...children: Child[]
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), properties)
  made.append(...present(children))
  return made
}

const present = (children: Child[]) => children.filter((child): child is Node | string => Boolean(child))

const button = (text: string, onclick: () => void, className = '') => element('button', { onclick, className }, text)

const section = (title: string, ...children: Child[]) => element('section', {}, element('h2', {}, title), ...children)

/** Puts the panel on the page; answers what draws it again. */
export function showPanel(host: DemoHost): () => void {
  const place = element('div')
  const root = place.attachShadow({ mode: 'closed' })
  const content = element('aside')
  const tab = element('button', { className: 'tab', title: '演示设备', onclick: () => show(!isOpen) })
  root.append(element('style', {}, styles), tab, content)
  document.body.append(place)

  let isOpen = false
  let offers: OfferedScan[] = []
  let wanted = ''
  let policies: PolicyChoice[] = []
  let people: Person[] = []
  let sentTexts: string[] = []
  let isPageOutdated = false

  function show(open: boolean) {
    if (!open && isPageOutdated) location.reload()
    isOpen = open
    wanted = ''
    draw()
    if (open && offers.length === 0) loadOffers()
    if (open) loadPolicies()
    if (open) loadPeople()
    if (open) loadSentTexts()
  }

  async function loadSentTexts() {
    const answer = await fetch('/demo/control/sentTexts', { method: 'POST' })
    sentTexts = await answer.json()
    if (!host.question) draw()
  }

  function writeAsCustomer() {
    const body = JSON.stringify({ storeId: localStorage.getItem('storeId') })
    fetch('/demo/control/customerWrites', { method: 'POST', body })
    show(false)
  }

  async function loadPeople() {
    const answer = await fetch('/demo/control/people', { method: 'POST' })
    people = await answer.json()
    if (!host.question) draw()
  }

  /** By the link that other apps use. Without a token the shop does not ask whether to sign somebody out. */
  function signInAs({ phone, password }: Person) {
    localStorage.removeItem('token')
    isPageOutdated = false
    show(false)
    window.smsLogin?.(`tobrixerp://tobrix/login?${new URLSearchParams({ userName: phone, password })}`)
  }

  async function loadPolicies(change: { on?: string[] } = {}) {
    const answer = await fetch('/demo/control/policies', { method: 'POST', body: JSON.stringify(change) })
    policies = await answer.json()
    // A question has no room for them, and may be in the middle of being answered.
    if (!host.question) draw()
  }

  /** A shop learns of its switches as it signs in. To spare the newcomer that, they are also laid where it keeps them. */
  function switchPolicy(policy: PolicyChoice) {
    policy.isOn = !policy.isOn
    const on = policies.filter(({ isOn }) => isOn).map(({ id }) => id)
    localStorage.setItem('findFuncControl', JSON.stringify(on.map(id => ({ id }))))
    if (on.includes('R_ERP_1034003')) localStorage.setItem('canNotSale', 'true')
    else localStorage.removeItem('canNotSale')
    isPageOutdated = true
    loadPolicies({ on })
  }

  async function loadOffers() {
    const answer = await fetch('/demo/control/scans', { method: 'POST' })
    offers = await answer.json()
    draw()
  }

  /** A question opens the panel, its answer closes it. Tests answer by `window.demoHost` and keep the page free. */
  let asked = host.question
  function redraw() {
    if (host.question !== asked) {
      asked = host.question
      show(asked !== undefined && !navigator.webdriver)
    } else draw()
  }

  function draw() {
    tab.hidden = isOpen
    content.hidden = !isOpen
    if (!isOpen) return refill(content, [])
    const sections: Child[] = [
      element(
        'header',
        {},
        '演示设备',
        button('收起', () => (host.question ? host.refuse() : show(false))),
      ),
      host.question?.kind === 'payment' && payment(host.question),
      host.question?.kind === 'weChat' && weChat(host.question),
      host.question?.kind === 'recording' && recorder(),
      (host.question?.kind ?? 'scan') === 'scan' && host.device !== 'none' && scanner(),
      host.question === undefined && around(),
    ]
    refill(content, present(sections))
  }

  const payment = ({ way, fen }: { way: string; fen: number }) =>
    section(
      '支付终端',
      element('p', { className: 'sum' }, `${way} ¥${(fen / 100).toFixed(2)}`),
      button('顾客已付款', host.pay, 'main'),
      button('取消交易', host.refuse),
    )

  const weChat = ({ amount }: { amount: number }) =>
    section(
      '微信支付',
      element('p', { className: 'sum' }, `¥${amount.toFixed(2)}`),
      button('付款并返回', () => host.leaveWeChat(true), 'main'),
      button('不付款，返回', () => host.leaveWeChat(false)),
    )

  const recorder = () =>
    section('请说话', ...sayings.map(text => button(text || '（一阵杂音）', () => host.speak(text))))

  /** Where the panel covers the shop, it steps aside for what the scan has brought up. */
  function scan(text: string) {
    const coversShop = content.offsetWidth > window.innerWidth / 2
    host.scan(text)
    if (coversShop && !host.question) show(false)
  }

  function scanner() {
    const list = element('ul')
    const field = element('input', {
      placeholder: '输入条码，或按名称查找',
      value: wanted,
      oninput: () => {
        wanted = field.value.trim()
        refill(list, choices())
      },
      onkeydown: event => {
        if (event.key === 'Enter' && wanted) scan(wanted)
      },
    })
    const choices = () => {
      const found = offers.filter(({ kind, name, text }) => `${kind}${name}${text}`.includes(wanted))
      const typed =
        wanted && !found.some(offer => offer.text === wanted) ? [{ kind: '输入', name: '', text: wanted }] : []
      return [...found, ...typed].map(({ kind, name, text }) =>
        element('li', { onclick: () => scan(text) }, element('b', {}, `${kind} ${name}`), text),
      )
    }
    list.append(...choices())
    return section(host.question ? '请扫码' : '扫码', field, list)
  }

  const person = (one: Person) =>
    element(
      'li',
      { onclick: () => signInAs(one), className: one.id === localStorage.getItem('userId') ? 'current' : '' },
      element('b', {}, `${one.userName} ${one.storeName}`),
      `${one.phone} ${one.plays}`,
    )

  const around = () =>
    element(
      'div',
      {},
      section('切换用户', element('ul', {}, ...people.map(person)), element('p', {}, '短信验证码都是 1234')),
      section(
        '供应商',
        button('通过所有直联申请', () =>
          fetch('/demo/control/acceptLinks', { method: 'POST' }).then(() => location.reload()),
        ),
      ),
      section('农户在春生农资店的网店下单', farmersOrder('送货上门', true), farmersOrder('到店自提', false)),
      section('设备', deviceChoice(host.device)),
      host.device !== 'none' &&
        section(
          '身份证',
          button('放上身份证', () => host.readCard()),
        ),
      section(
        '顾客',
        button('顾客发来消息', writeAsCustomer),
        element('p', {}, '在“我的 → 我的消息 → 客户消息”里回复'),
      ),
      sentTexts.length > 0 && section('最近群发的短信', ...sentTexts.map(text => element('p', {}, text))),
      host.papers.length > 0 && section('最近打印', paper(host.papers[host.papers.length - 1])),
      host.display !== undefined && section('顾客显示屏', customerDisplay(host.display)),
      section(
        '地区政策',
        ...policies.map(policy =>
          element(
            'label',
            {},
            element('input', { type: 'checkbox', checked: policy.isOn, onchange: () => switchPolicy(policy) }),
            policy.name,
          ),
        ),
      ),
      section(
        '设备记住的',
        element('p', {}, `登录：${host.kept.login?.userName ?? '无'}`),
        element('p', {}, `首页菜单：${host.kept.shortcuts.map(shortcut => shortcut.name).join('、') || '无'}`),
      ),
      host.calls.length > 0 &&
        section(
          '设备动作',
          ...host.calls
            .slice(-8)
            .reverse()
            .map(({ operation, values }) => element('p', {}, `${operation} ${values.join(' ')}`)),
        ),
    )

  draw()
  return redraw
}

const farmersOrder = (text: string, isDelivered: boolean) =>
  button(text, async () => {
    await fetch('/demo/control/farmerOrders', { method: 'POST', body: JSON.stringify({ isDelivered }) })
    location.reload()
  })

function deviceChoice(current: string) {
  const choose = (device: string) => {
    // biome-ignore lint/suspicious/noDocumentCookie: old web views have no other way
    document.cookie = `demoDevice=${device}; path=/; max-age=31536000`
    location.reload()
  }
  return element(
    'div',
    { className: 'devices' },
    ...Object.entries(devices).map(([device, name]) =>
      button(name, () => choose(device), device === current ? 'main' : ''),
    ),
  )
}

/** The page is a stranger's text here: it runs no script and reaches nothing. */
function customerDisplay(page: string) {
  const frame = element('iframe', { srcdoc: page })
  frame.setAttribute('sandbox', '')
  return frame
}

function paper(lines: PaperLine[]) {
  return element(
    'div',
    { className: 'paper' },
    ...lines.map(line => {
      if ('cells' in line)
        return element('div', { className: 'cells' }, ...line.cells.map(cell => element('span', {}, cell)))
      if ('code' in line) {
        const picture = element('img', { alt: line.code })
        QRCode.toDataURL(line.code || ' ').then(address => {
          picture.src = address
        })
        return picture
      }
      return element('p', { className: `${line.size ?? ''} ${line.middle ? 'middle' : ''}` }, line.text)
    }),
  )
}

function refill(parent: Element, children: (Node | string)[]) {
  parent.textContent = ''
  parent.append(...children)
}
