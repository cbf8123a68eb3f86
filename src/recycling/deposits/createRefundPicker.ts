import { hasSwitch } from '../../account/menu'
import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { findRows } from '../../cart/offer'
import { quitOrders } from '../../cart/quitOrders'
import { askForHit, searchTextOf } from '../../cart/scanSearch'
import type { SortChoice, SortOrder } from '../../cart/sort'
import { forgetHandedScan, handedScan } from '../../cart/useOrderScan'
import { getUrlParam, keepArguments, open, openOrReturn, replace } from '../../core/navigation/address'
import { newestOf } from '../../core/records'
import { $list } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { cents, toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type GoodsFilter, noFilter } from '../../goods/list/filters'
import { tellUnknownCode } from '../../goods/scan/traceCode'
import { getMembersWho } from '../../members/allMembers'
import type { MemberRecord } from '../../members/records'
import { cropKeys } from '../../sale/keys'
import { toldApart } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { depositKeys, refundFlow } from '../keys'
import { askedLine, depositTotal, inCart, lineOf, newLine, onRow, type Piece, stepped, withLine } from './cart'
import { askDepositLine } from './lineDialog'
import type { DepositCartLine, DepositGoodsRow } from './records'
import { covers } from './refund'
import { endRefund, keepCart, REAL_NAME } from './refundWork'

export const sortOrders: SortOrder[] = [
  { type: '1', first: 'up', up: '名称正序', down: '名称倒序' },
  { type: '2', first: 'up', up: '押金从低到高', down: '押金从高到低' },
]
export const defaultSort: SortChoice = { type: '1', sort: 'up' }

export const memberText = ({ memberName, depositAmount }: MemberRecord) =>
  words`名称：${memberName} 剩余押金：${depositAmount ?? 0} 元`

const covered = { loading: 'covered', lostMsg: '请求数据失败，请稍后再试' } as const

/** Those known by their real names, the largest deposit first. */
async function getMembers() {
  const members = await getMembersWho(({ isInfoCompleted }) => isInfoCompleted, 'covered')
  return members.sort((a, b) => toMoney(b.depositAmount) - toMoney(a.depositAmount))
}

async function getMemberGoods(member?: MemberRecord) {
  if (!member) return []
  const url = `/Api/OrderDeposit/GetMemeberGoodsInfo?memberId=${encodeURIComponent(member.id)}`
  return (await $list<DepositGoodsRow>({ url, ...covered })).sort((a, b) => toMoney(b.saleCount) - toMoney(a.saleCount))
}

async function loadSearchGoods({ type, sort }: SortChoice) {
  const data = { wareHouseId: '', sortType: Number(type) }
  const rows = await $list<DepositGoodsRow>({ url: '/Api/OrderDeposit/GetGoodsInfoAll', data, ...covered })
  return sort === 'up' ? rows : rows.reverse()
}

const naming = { name: (row: DepositGoodsRow) => row.goodsName, detailType: () => undefined }

/**
 * Goes on with a refund after a reload and on the way back, and begins a new one otherwise. A refund that was left by
 * the device's back key ends here, or the next customer would get its cart.
 */
function beginOrResume() {
  if (getUrlParam('type') === 'popup' || getUrlParam('run') === refundFlow.run()) return
  endRefund()
  keepArguments({ run: refundFlow.run() })
}

/** The picker of a refund: over all goods with a deposit, or in real-name mode over what one member has paid for. */
export function createRefundPicker(redraw: () => void) {
  beginOrResume()
  const isRealName = hasSwitch(REAL_NAME)
  let state = {
    rows: [] as DepositGoodsRow[],
    cart: depositKeys.yajin_gwc.get() ?? [],
    text: '',
    filter: noFilter,
    sort: defaultSort,
    members: [] as MemberRecord[],
    member: undefined as MemberRecord | undefined,
  }

  function show(change: Partial<typeof state>) {
    state = { ...state, ...change }
    if (change.cart) keepCart(change.cart)
    // At once, with his cart: after a reload the two must still belong together.
    if (change.member) depositKeys.yajin_memeber.set(change.member)
    redraw()
  }

  function listed() {
    const { rows, text, filter } = state
    const ofClass = rows.filter(row => !filter.goodsType || String(row.goodsCodeType) === filter.goodsType)
    return findRows(ofClass, { text }, naming) ?? ofClass
  }

  const lineFor = (row: DepositGoodsRow) => lineOf(state.cart, row, isRealName)
  const put = (line: DepositCartLine | undefined, next?: DepositCartLine) =>
    next && show({ cart: withLine(state.cart, line, next) })
  const look = { locksDeposit: isRealName }

  /** What was scanned and waits for the dialog of its row. */
  const waiting = new Map<string, Piece[]>()
  /** The newest scan, until one of the rows that it found is taken. */
  let newest: { text: string; piece: Piece } | undefined

  const keyOf = ({ id, deposit }: DepositGoodsRow) => `${id} ${deposit}`
  function askRow(row: DepositGoodsRow) {
    const key = keyOf(row)
    if (newest?.text === state.text) waiting.set(key, [...(waiting.get(key) ?? []), newest.piece])
    newest = undefined
    return inTurn(key, async () => {
      // Further ones may be scanned while the dialog is open.
      for (let isFirst = true; isFirst || waiting.has(key); isFirst = false) {
        const line = lineFor(row)
        const asked = askedLine(row, line, waiting.get(key) ?? [])
        waiting.delete(key)
        // A label that was only read twice asks nothing anew.
        if (isFirst || asked !== line) put(line, await askDepositLine(asked, onRow, look))
      }
    })
  }

  function findCode(text: string, piece: Piece) {
    show({ text })
    // It may be of another class than the one that is listed.
    if (listed().length === 0) show({ filter: noFilter })
    newest = { text, piece }
    void askForHit(listed(), askRow)
  }

  async function load(filter: GoodsFilter) {
    show({ rows: await (isRealName ? getMemberGoods(state.member) : loadSearchGoods(state.sort)), filter })
  }

  /** What was picked for one member is none of another's. */
  async function loadMembers() {
    const members = await getMembers()
    const held = depositKeys.yajin_memeber.get()
    const member = held?.id ? newestOf(members, held) : members[0]
    show({ members, member, ...(member?.id !== held?.id && { cart: [] }) })
  }

  /** Asks while there are lines; "取消" changes nothing. */
  async function leave(go: () => void) {
    if (!(await quitOrders(state.cart.length))) return
    endRefund()
    go()
  }

  return {
    isRealName,
    state: () => state,
    listed,
    lineFor,
    askRow,
    load,
    search: (text: string) => show({ text }),
    sortBy: (sort: SortChoice) => show({ sort }),

    async begin() {
      if (isRealName) await loadMembers()
      await load(state.filter)
      const { wanted, label } = handedScan()
      forgetHandedScan()
      if (wanted) findCode(wanted, label)
    },

    async scan(code: string, text: string) {
      const wanted = await searchTextOf(code, text)
      if (wanted) findCode(wanted, wanted === code ? undefined : code)
      else tellUnknownCode()
    },

    /** He stands only once his rows have come, or another's would be offered under his name. */
    async chooseMember() {
      const nameOf = toldApart(state.members, ({ memberName, phoneNumber }) => [memberName, phoneNumber])
      const member = await pickOption('会员', state.members, one => memberText({ ...one, memberName: nameOf(one) }))
      if (!member || member.id === state.member?.id) return
      show({ rows: await getMemberGoods(member), member, cart: [], text: '', filter: noFilter })
    },

    step(row: DepositGoodsRow, step: 1 | -1) {
      newest = undefined
      const line = lineFor(row)
      put(line, stepped(line ?? newLine(row, 0), step))
    },

    edit: (line: DepositCartLine) =>
      inTurn(`edit ${keyOf(line)}`, async () => put(line, await askDepositLine(line, inCart, look))),

    del: (line: DepositCartLine) => show({ cart: state.cart.filter(other => other !== line) }),

    async clear() {
      if (await mayClearCart()) show({ cart: [] })
    },

    next() {
      const { member, cart } = state
      if (!isRealName) return openOrReturn(getUrlParam('type') === 'popup' ? 'yajin_yajin' : 'yajin_xzhy')
      if (!member) return toast('暂无会员信息')
      if (!covers(member, cents(depositTotal(cart)).toNumber())) return toast('会员押金不足，请重新选择商品')
      openOrReturn('yajin_yajin', { realName: true })
    },

    goHome: () =>
      leave(() => {
        for (const key of [cropKeys.cropName, cropKeys.growStage, cropKeys.pestName]) key.name.remove()
        replace('index')
      }),

    goToTab: (page: string) => leave(() => replace(page)),

    addMember: () => leave(() => open('ziliao_huiyuanguanli_add')),
  }
}
