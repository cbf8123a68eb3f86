/**
 * The panel at the edge of the screen where a person, or a script, plays the world around the device. The shop's
 * styles do not reach into its shadow tree.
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

/** A row that is pressed as a whole, known by its title and told apart by what follows. */
const choice = (title: string, rest: string, choose: () => void, isCurrent = false) =>
  element(
    'li',
    {},
    element('button', { onclick: choose, ariaCurrent: String(isCurrent) }, element('b', {}, title), ` ${rest}`),
  )

const section = (title: string, ...children: Child[]) => element('section', {}, element('h2', {}, title), ...children)

async function control<Answer>(action: string, data: object = {}): Promise<Answer> {
  const answer = await fetch(`/demo/control/${action}`, { method: 'POST', body: JSON.stringify(data) })
  return answer.json()
}

const place = element('div')

// What is typed here is not typed into the shop, which would refuse it while a question lies over its page.
window.addEventListener('keydown', event => event.target === place && event.stopImmediatePropagation(), true)

/** Puts the panel on the page; answers what draws it again. */
export function showPanel(host: DemoHost): () => void {
  const root = place.attachShadow({ mode: 'open' })
  const content = element('aside', { ariaLabel: '演示设备' })
  const tab = element('button', { className: 'tab', title: '演示设备', onclick: open })
  root.append(element('style', {}, styles), tab, content)
  document.body.append(place)

  let isOpen = false
  let wanted = ''
  let offers: OfferedScan[] = []
  let people: Person[] = []
  let policies: PolicyChoice[] = []
  let sentTexts: string[] = []
  let isPageOutdated = false

  /** It comes up as a whole: what is drawn anew while it is being pressed would not hear that. */
  async function open() {
    ;[offers, people, policies, sentTexts] = await Promise.all([
      control<OfferedScan[]>('scans'),
      control<Person[]>('people'),
      control<PolicyChoice[]>('policies'),
      control<string[]>('sentTexts'),
    ])
    wanted = ''
    isOpen = true
    draw()
  }

  function close() {
    if (isPageOutdated) location.reload()
    isOpen = false
    draw()
  }

  function writeAsCustomer() {
    control('customerWrites', { storeId: localStorage.getItem('storeId') })
    close()
  }

  /** By the link that other apps use. Without a token the shop does not ask whether to sign somebody out. */
  function signInAs({ phone, password }: Person) {
    localStorage.removeItem('token')
    isPageOutdated = false
    close()
    window.smsLogin?.(`tobrixerp://tobrix/login?${new URLSearchParams({ userName: phone, password })}`)
  }

  /** A shop learns of its switches as it signs in. To spare the newcomer that, they are also laid where it keeps them. */
  function switchPolicy(policy: PolicyChoice) {
    policy.isOn = !policy.isOn
    const on = policies.filter(({ isOn }) => isOn).map(({ id }) => id)
    localStorage.setItem('findFuncControl', JSON.stringify(on.map(id => ({ id }))))
    if (on.includes('R_ERP_1034003')) localStorage.setItem('canNotSale', 'true')
    else localStorage.removeItem('canNotSale')
    isPageOutdated = true
    control('policies', { on })
  }

  /** A question opens the panel, its answer closes it. */
  let asked = host.question
  function redraw() {
    if (host.question === asked) return draw()
    asked = host.question
    if (asked) open()
    else close()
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
        button('收起', () => (host.question ? host.refuse() : close())),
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

  async function scan(text: string) {
    // The panel steps aside for what the scan brings up.
    if (!host.question) close()
    // The page that is meant may still be on its way.
    for (let tries = 0; tries < 30 && !window.getcode; tries++) await new Promise(next => setTimeout(next, 100))
    host.scan(text)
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
    })
    const typeCode = (event: Event) => {
      event.preventDefault()
      if (wanted) scan(wanted)
    }
    const choices = () => {
      const found = offers.filter(({ kind, name, text }) => `${kind}${name}${text}`.includes(wanted))
      const typed =
        wanted && !found.some(offer => offer.text === wanted) ? [{ kind: '输入', name: '', text: wanted }] : []
      return [...found, ...typed].map(({ kind, name, text }) => choice(`${kind} ${name}`, text, () => scan(text)))
    }
    list.append(...choices())
    return section(host.question ? '请扫码' : '扫码', element('form', { onsubmit: typeCode }, field), list)
  }

  const person = (one: Person) =>
    choice(
      `${one.userName} ${one.storeName}`,
      `${one.phone} ${one.plays}`,
      () => signInAs(one),
      one.id === localStorage.getItem('userId'),
    )

  const around = () =>
    element(
      'div',
      {},
      section('切换用户', element('ul', {}, ...people.map(person)), element('p', {}, '短信验证码都是 1234')),
      section(
        '供应商',
        button('通过所有直联申请', () => control('acceptLinks').then(() => location.reload())),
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
  button(text, () => control('farmerOrders', { isDelivered }).then(() => location.reload()))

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
  const frame = element('iframe', { srcdoc: page, title: '顾客显示屏' })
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
