/** The native host's part in the demo world: what its operations do, and what it remembers of them. */
import type { AndroidIDCardFunction, Device, HostCallbacks, VideZu } from '../../src/core/host/host'
import { addressBook } from './addressBook'
import { labelPaper, type Paper, recordPaper, terminalPaper } from './paper'

/** What the page waits for, until the panel or a test answers. */
export type Question =
  | { kind: 'scan'; answerTo: 'getcode' | 'homeScanCallback' }
  | { kind: 'recording' }
  | { kind: 'weChat'; code: string; amount: number }
  | { kind: 'payment'; way: string; fen: number; orderId: string }

interface KeptShortcut {
  dataId: string
  name: string
  isShow: number
  targetUrl: string
  parentId: string
  appicon: string
  sort: number
}

/** What outlives the page: the sign-in and the home shortcuts that the host keeps. */
export interface Kept {
  login?: { userName: string; password: string }
  shortcuts: KeptShortcut[]
}

const descriptions: Record<Exclude<Device, 'none'>, { info: string; brand: string; screens: string }> = {
  phone: { info: 'demo phone', brand: 'DEMO', screens: '1' },
  desktopTerminal: { info: 'demo D2_d_2n', brand: 'SUNMI', screens: '2' },
  paymentTerminal: { info: 'demo newland', brand: 'newland', screens: '1' },
}

const citizen = { name: '沈阿根', idCard: '330110196504120035', addr: '余杭区瓶窑镇西安寺村3组12号' }

/** What WeChat learns from the server, and tells it. */
async function transaction(code: string, pays = false): Promise<{ amount: number }> {
  const answer = await fetch('/demo/control/transaction', { method: 'POST', body: JSON.stringify({ code, pays }) })
  return answer.json()
}

export function createHost(device: Device, kept: Kept, changed: () => void) {
  const host = {
    device,
    kept,
    /** Everything printed, the newest last. */
    papers: [] as Paper[],
    /** The page on the customer display, as its text. */
    display: undefined as string | undefined,
    question: undefined as Question | undefined,
    /** Every call of an operation that only does something outside: the drawer, a phone call, an address. */
    calls: [] as { operation: string; values: unknown[] }[],

    /** Answers a scan, or scans without being asked. The raw code differs from its text where a label says more. */
    scan(text: string, raw = text) {
      const answerTo = host.question?.kind === 'scan' ? host.question.answerTo : 'getcode'
      settle()
      if (answerTo === 'homeScanCallback') call(answerTo, text)
      else call(answerTo, raw, text)
    },
    /** The customer has paid on the terminal. */
    pay() {
      settle()
      call('getPayState')
    },
    /** The payer comes back from WeChat, where he has paid or not. */
    async leaveWeChat(pays: boolean) {
      if (host.question?.kind !== 'weChat') return
      await transaction(host.question.code, pays)
      settle()
      document.dispatchEvent(new Event('visibilitychange'))
    },
    /** Somebody speaks into the recorder. The address of the recording tells the demo server what. */
    speak(spoken: string) {
      settle()
      call('onRecordingCallback', `${location.origin}/demo/recordings/voice.wav?${new URLSearchParams({ spoken })}`)
    },
    /** Closes the scanner, or ends the payment without money. The page hears nothing of it. */
    refuse: () => settle(),
    /** An identity card is laid on the reader. */
    readCard(card: Partial<typeof citizen> = {}) {
      const { name, idCard, addr } = { ...citizen, ...card }
      const birth = idCard.slice(6, 14)
      if (device === 'paymentTerminal') {
        call('idCardReadSuccess', { name, idCardNo: idCard, birthday: birth, department: '余杭分局', sex: '男' })
        return
      }
      const birthDay = birth.replace(/(....)(..)(..)/, '$1年$2月$3日')
      const data = { name, idCard, addr, birthDay, department: '余杭分局', sex: '男', people: '汉' }
      call(
        'onDeviceRecognizedByHS',
        JSON.stringify({ code: '3', data: { ...data, strartDate: '2015-04-12', endDate: '2035-04-12' } }),
      )
    },
    /** Calls a function of the page, as the host does by itself: a push message, a deep link. */
    call,
  }

  function call<Name extends keyof HostCallbacks>(name: Name, ...values: Parameters<HostCallbacks[Name]>) {
    const callback = window[name] as ((...values: unknown[]) => void) | undefined
    callback?.(...values)
  }

  function settle() {
    host.question = undefined
    changed()
  }

  function ask(question: Question) {
    host.question = question
    changed()
  }

  function print(papers: Paper[]) {
    host.papers.push(...papers)
    changed()
    setTimeout(() => call('printSuc'), 1500)
  }

  const payInWeChat = (code: string) => transaction(code).then(({ amount }) => ask({ kind: 'weChat', code, amount }))

  const note =
    (operation: string) =>
    (...values: unknown[]) => {
      host.calls.push({ operation, values })
      changed()
    }

  if (device === 'none') return { host }

  const { info, brand, screens } = descriptions[device]
  const bridge: VideZu = {
    getDeviceInfo: () => info,
    getPinpai: () => brand,
    getSN: () => `demo-${device}`,
    getIMEI: () => '860000000000001',
    getBanben: () => '10',
    getAppVersion: () => '1.0.0',
    GetIp: () => '192.168.1.20',
    getScreenNum: () => screens,
    isWideScreen: () => (device === 'desktopTerminal' ? '2' : '1'),

    scan: () => ask({ kind: 'scan', answerTo: 'getcode' }),
    homeScan: () => ask({ kind: 'scan', answerTo: 'homeScanCallback' }),

    print: copies => print(JSON.parse(copies).map(recordPaper)),
    printReturn: copies => print(JSON.parse(copies).map(recordPaper)),
    hbPrint: record => print([recordPaper(JSON.parse(record))]),
    newLandPrint: lines => print([terminalPaper(JSON.parse(lines))]),
    // Labels come out of the printer that the device has.
    ...(device === 'desktopTerminal'
      ? { hbPrintBarcode: (goodsCode, goodsName, spec) => print([labelPaper({ goodsCode, goodsName, spec })]) }
      : { printGoodsLabel: labels => print(JSON.parse(labels).map(labelPaper)) }),
    openBlueTooth: () => true,
    selectBluetooth: note('selectBluetooth'),
    SetBlueprint: () => call('getBT', '演示打印机'),
    GetBTName: () => '柜台打印机',
    PrintTest: note('PrintTest'),
    openCashBox: note('openCashBox'),

    newLandPay: (way, fen, orderId) => ask({ kind: 'payment', way, fen, orderId }),
    newlandTransaction: (way, fen, orderId) => ask({ kind: 'payment', way, fen, orderId }),

    openSecondaryScreen(page) {
      host.display = page
      changed()
    },
    closeSecondaryScreen() {
      host.display = undefined
      changed()
    },

    cvrRead: note('cvrRead'),
    showRecordingDialog: () => ask({ kind: 'recording' }),
    chgOrientation: note('chgOrientation'),
    phoneCall: note('phoneCall'),
    ...addressBook(),

    SaveLogin(userName, password) {
      kept.login = { userName, password }
      changed()
    },
    GetLogin: () => (kept.login ? JSON.stringify(kept.login) : ''),
    DeleteLogin() {
      kept.login = undefined
      changed()
    },
    // The terminal knows its own shop: the owner of the demo world.
    newLandLogin: () => call('newLandAutoLogin', '13800000001', 'demo1234'),
    SaveMenu(dataId, name, isShow, targetUrl, parentId, appicon, sort) {
      const others = kept.shortcuts.filter(shortcut => shortcut.dataId !== dataId)
      kept.shortcuts = [...others, { dataId, name, isShow, targetUrl, parentId, appicon, sort }]
      changed()
    },
    GetAllMenu: () => JSON.stringify(kept.shortcuts),
    DeleteMenu(dataId) {
      kept.shortcuts = kept.shortcuts.filter(shortcut => shortcut.dataId !== dataId)
      changed()
    },

    WxAuth: note('WxAuth'),
    WxPay(parameters) {
      note('WxPay')(parameters)
      payInWeChat(JSON.parse(parameters).prepayId)
    },
    WxShare: note('WxShare'),
    WxShareSomething: note('WxShareSomething'),
    OpenWxSmallApp: note('OpenWxSmallApp'),
    openMiniProgram(...values) {
      note('openMiniProgram')(...values)
      const [, parameter] = values[0].split('weChatPay?data=')
      if (!parameter) return
      const { transactionCode: code } = JSON.parse(decodeURIComponent(parameter))
      payInWeChat(code)
    },
    shareMiniProgram: note('shareMiniProgram'),
    saveImageToGallery: note('saveImageToGallery'),
    getLocation: () => JSON.stringify({ adminArea: '浙江省', locality: '杭州市', subLocality: '余杭区' }),
    openMapApp: note('openMapApp'),
    openBrowser: note('openBrowser'),
    openWebView: note('openWebView'),
    closeNewWebview: () => history.back(),
    chkPatch: note('chkPatch'),
    updateApk: note('updateApk'),
    startPush: note('startPush'),
    clearLocalCache: note('clearLocalCache'),
    clearData() {
      kept.login = undefined
      kept.shortcuts = []
      changed()
    },
    onBackPress: () => history.back(),
    exit: note('exit'),
  }
  const cardReader: AndroidIDCardFunction = { searchIDCard: note('searchIDCard') }
  return { host, bridge, cardReader: device === 'paymentTerminal' ? cardReader : undefined }
}

export type DemoHost = ReturnType<typeof createHost>['host']

declare global {
  interface Window {
    /** For the panel, and for tests. */
    demoHost: DemoHost
  }
}
