/** Purchases, sales and their returns are booked and cancelled in one way: stock, cost, accounts and points follow. */
import { refuse } from '../refuse'
import { type AccountEntry, bookEntry, type Holder } from './accounts'
import { shares, sumOf, yuan } from './amounts'
import { bookedGoods, goodsById } from './goods'
import { type Lot, newLot, putStock, stockOf, takeStock } from './stock'
import type { User } from './users'
import { warehousesOf } from './warehouses'
import type { Seed, World } from './world'

export interface DocumentLine {
  id: string
  goodsId: string
  wareHouseId: string
  count: number
  /** Of one unit, before the document's discount; 0 for a gift. */
  price: number
  /** The retail price that a sale names, or the goods' own at that time; towards a supplier the cost price. */
  listPrice: number
  /** Count times price. */
  amount: number
  /** Its share of the document's discount: the lines' amounts less their discounts are the document's total. */
  discount: number
  /** What the whole line cost the store: the moving average of that time, or what a purchase paid for it. */
  cost: number
  /** Packaging deposit of one unit. */
  deposit: number
  /** How much of `count` was given back since. */
  returned: number
  isGift: boolean
  /** The batches that it took or brought. */
  lots: Lot[]
  /** Scanned traceability codes and barcodes. */
  codes: string[]
  suit?: { id: string; name: string; count: number }
  /** The line that a return gives back. */
  sourceLineId?: string
}

export interface TradeDocument {
  id: string
  orderNo: string
  kind: 'purchase' | 'purchaseReturn' | 'sale' | 'saleReturn'
  /** Of a sale and its return. */
  channel?: 'retail' | 'wholesale'
  storeId: string
  /** "YYYY-MM-DD HH:mm:ss" */
  time: string
  /** The member or supplier; empty for the anonymous buyer. */
  partnerId: string
  partnerName: string
  /** Who booked it, and whose sale it counts as. */
  clerkName: string
  salesmanId: string
  salesmanName: string
  lines: DocumentLine[]
  discount: number
  /** After the discount and without the deposit. Always `deduction` + `paid` + `debt`. */
  total: number
  /** Taken from the partner's account. */
  deduction: number
  /** Money that changed hands for good; `change` was handed over too, and given back. */
  paid: number
  change: number
  /** Left owing on the partner's account. Of a return: the refund that was credited there. */
  debt: number
  /** Where a return at the counter has put its money. */
  refund?: Refund
  /** "现金", or the way that a code was paid by; empty while a payment is awaited. */
  payType: string
  /** Points and deposit that a sale gave the member, or a return took back. */
  points: number
  deposit: number
  remark: string
  state: 'done' | 'unpaid' | 'cancelled'
  /** Of a document that was done before it was cancelled. */
  cancellation?: { time: string; refund: Refund }
  /** The document that a return gives back from. */
  sourceId?: string
  /** Of a purchase that an online order made. */
  onlineOrderId?: string
  /** The request that made it, for what only its own pages read. */
  request?: unknown
}

/** Where money goes back to. */
export type Refund = 'cash' | 'account'

declare module './world' {
  interface World {
    documents: TradeDocument[]
  }
}

export const seed: Seed = { documents: () => [] }

export type LineDraft = Pick<DocumentLine, 'goodsId' | 'wareHouseId' | 'count' | 'price'> &
  Partial<Pick<DocumentLine, 'listPrice' | 'isGift' | 'deposit' | 'codes' | 'suit' | 'sourceLineId' | 'lots' | 'cost'>>

/** What is left out is as in a plain deal: now, without discount, and paid in full in cash. */
export interface DocumentDraft
  extends Pick<TradeDocument, 'kind'>,
    Partial<
      Pick<
        TradeDocument,
        | 'id'
        | 'channel'
        | 'time'
        | 'total'
        | 'deduction'
        | 'debt'
        | 'refund'
        | 'payType'
        | 'points'
        | 'deposit'
        | 'remark'
        | 'sourceId'
        | 'onlineOrderId'
        | 'request'
      >
    > {
  partner?: Holder
  salesman?: Pick<User, 'id' | 'userName'>
  lines: LineDraft[]
  /** As the client tells it: then lines, discount and total must agree. */
  discount?: number
  /** The money handed over: what it leaves open is the debt unless that is named, what is over is change. */
  handed?: number
}

const kinds = {
  purchase: { prefix: 'JH', bringsGoods: true, isReturn: false, listPrice: 'costPrice' },
  purchaseReturn: { prefix: 'JT', bringsGoods: false, isReturn: true, listPrice: 'costPrice' },
  sale: { prefix: 'XS', bringsGoods: false, isReturn: false, listPrice: 'retailPrice' },
  saleReturn: { prefix: 'XT', bringsGoods: true, isReturn: true, listPrice: 'retailPrice' },
} as const

/** The documents of a store that count, the oldest first; `startTime` and `endTime` are whole days. */
export function doneDocuments(
  world: World,
  storeId: string,
  kind: TradeDocument['kind'],
  period: { startTime?: string | null; endTime?: string | null } = {},
): TradeDocument[] {
  return world.documents
    .filter(document => document.storeId === storeId && document.kind === kind && document.state === 'done')
    .filter(({ time }) => isWithin(time, period))
    .sort((a, b) => a.time.localeCompare(b.time))
}

/** Whether a time falls on the days that a query names; an end that is not named is open. */
export const isWithin = (
  time: string,
  { startTime, endTime }: { startTime?: string | null; endTime?: string | null },
) =>
  (!startTime || time.slice(0, 10) >= startTime.slice(0, 10)) && (!endTime || time.slice(0, 10) <= endTime.slice(0, 10))

export const findDocument = (world: World, storeId: string, id: unknown) =>
  world.documents.find(document => document.id === id && document.storeId === storeId)

export const partnerOf = (world: World, { partnerId }: TradeDocument): Holder | undefined =>
  [...world.members, ...world.suppliers].find(holder => holder.id === partnerId)

export const amountOf = (lines: LineDraft[]) => sumOf(lines, line => yuan(line.count * line.price))

/** Books all of a document or, refusing, nothing. An id that is known answers the document that it made. */
export function bookDocument(world: World, user: User, draft: DocumentDraft): TradeDocument {
  const known = draft.id && findDocument(world, user.storeId, draft.id)
  if (known) return known
  const { kind, partner, salesman = user, deduction = 0, payType = '现金', time = world.now() } = draft
  checkLines(world, user, draft)
  const amount = amountOf(draft.lines)
  const total = yuan(draft.total ?? amount)
  const handed = yuan(draft.handed ?? (draft.refund === 'account' ? 0 : total - deduction))
  if (![total, handed, deduction].every(money => money >= 0) || deduction > total) refuse('金额不正确')
  // Each line may have been rounded.
  const isAsTold = Math.abs(amount - (draft.discount ?? amount - total) - total) <= draft.lines.length / 100 + 1e-6
  if (!isAsTold) refuse('订单金额与商品明细不符')
  if (deduction > Math.max(partner?.accountAmount ?? 0, 0)) refuse('账户余额不足')
  const paid = Math.min(handed, yuan(total - deduction))
  const debt = draft.debt ?? yuan(total - deduction - paid)
  if (kind === 'sale' && debt > 0 && partner && 'creditAmount' in partner) {
    const open = yuan(partner.creditAmount + partner.accountAmount - deduction)
    if (debt > open) refuse(`超过会员的赊销额度，还可赊账${Math.max(open, 0).toFixed(2)}元`)
  }

  const id = draft.id ?? world.newId(`${kind}-`)
  const discount = yuan(amount - total)
  const discounts = shares(
    discount,
    draft.lines.map(line => amountOf([line])),
  )
  const document: TradeDocument = {
    id,
    orderNo: `${kinds[kind].prefix}${time.replace(/\D/g, '')}${id.slice(-4)}`,
    kind,
    channel: draft.channel,
    storeId: user.storeId,
    time,
    partnerId: partner?.id ?? '',
    partnerName: partner?.name ?? '',
    clerkName: user.userName,
    salesmanId: salesman.id,
    salesmanName: salesman.userName,
    lines: draft.lines.map((line, index) => bookLine(world, user, kind, line, discounts[index])),
    discount,
    total,
    deduction,
    paid,
    change: yuan(handed - paid),
    debt,
    refund: draft.refund,
    payType,
    points: draft.points ?? 0,
    deposit: draft.deposit ?? 0,
    remark: draft.remark ?? '',
    state: 'unpaid',
    sourceId: draft.sourceId,
    onlineOrderId: draft.onlineOrderId,
    request: draft.request,
  }
  world.documents.push(document)
  if (payType) settleDocument(world, document, payType)
  return document
}

function checkLines(world: World, user: User, { kind, lines }: DocumentDraft) {
  if (lines.length === 0) refuse('请选择商品')
  for (const { goodsId, wareHouseId, count, price } of lines) {
    goodsById(world, goodsId)
    if (!warehousesOf(world, user.storeId).some(({ id }) => id === wareHouseId)) refuse('仓库不存在')
    if (!(count > 0)) refuse('数量必须大于0')
    if (!(price >= 0)) refuse('价格不正确')
  }
  if (!kinds[kind].bringsGoods) checkStock(world, lines)
}

function checkStock(world: World, lines: LineDraft[]) {
  for (const { goodsId, wareHouseId } of lines) {
    const same = lines.filter(line => line.goodsId === goodsId && line.wareHouseId === wareHouseId)
    if (sumOf(same, line => line.count) > stockOf(world, goodsId, { wareHouseId })) {
      refuse(`${bookedGoods(world, goodsId).goodsName}库存不足`)
    }
  }
}

function bookLine(
  world: World,
  user: User,
  kind: TradeDocument['kind'],
  draft: LineDraft,
  discount: number,
): DocumentLine {
  const { goodsId, wareHouseId, count, price } = draft
  const goods = goodsById(world, goodsId)
  const amount = amountOf([draft])
  const line: DocumentLine = {
    ...draft,
    id: world.newId('line-'),
    listPrice: draft.listPrice ?? goods[kinds[kind].listPrice] ?? 0,
    amount,
    discount,
    cost: draft.cost ?? yuan(kind === 'purchase' ? amount - discount : count * (goods.costPriceDynamic ?? 0)),
    deposit: draft.deposit ?? 0,
    returned: 0,
    isGift: draft.isGift ?? false,
    codes: draft.codes ?? [],
    lots: kinds[kind].bringsGoods
      ? (draft.lots ?? [newLot(world, goodsId, count)])
      : takeStock(world, goodsId, wareHouseId, count),
  }
  if (kind === 'purchase') {
    moveAverageCost(world, user, goodsId, count, line.cost)
    if (!line.isGift) goods.costPrice = price
  }
  if (kinds[kind].bringsGoods) for (const lot of line.lots) putStock(world, goodsId, wareHouseId, lot)
  return line
}

/** To be called before the stock moves. */
function moveAverageCost(world: World, { storeId }: User, goodsId: string, count: number, cost: number) {
  const goods = bookedGoods(world, goodsId)
  const stock = stockOf(world, goodsId, { storeId })
  const value = stock * (goods.costPriceDynamic ?? 0) + cost
  if (stock + count > 0 && value >= 0) goods.costPriceDynamic = yuan(value / (stock + count))
}

/** Whether a return went onto the partner's account: one of gifts may bring nothing there but their deposit. */
export const isKeptOnAccount = ({ debt, refund }: TradeDocument) => debt > 0 || refund === 'account'

/** The deposit of a return goes back the way that its price does. */
export const depositOnAccount = (document: TradeDocument) =>
  document.kind === 'saleReturn' && isKeptOnAccount(document) ? document.deposit : 0

/** The document is paid: balance, points and deposit of the partner follow. */
export function settleDocument(world: World, document: TradeDocument, payType: string) {
  document.state = 'done'
  document.payType = payType
  const book = (kind: AccountEntry['kind'], amount: number) =>
    moveAccount(world, document, document.clerkName, { kind, amount, time: document.time })
  if (kinds[document.kind].isReturn) book('return', yuan(document.debt + depositOnAccount(document)))
  else {
    book('deduction', -document.deduction)
    book('debt', -document.debt)
  }
  movePoints(world, document, kinds[document.kind].isReturn ? -1 : 1)
}

/** Undoes a sale or a purchase. What was paid goes back in cash or onto the account; a debt is struck off. */
export function cancelDocument(
  world: World,
  user: User,
  document: TradeDocument,
  refund: Refund = 'cash',
  time = world.now(),
) {
  const { kind, lines, state } = document
  if (state === 'cancelled') refuse('单据已撤销')
  if (kinds[kind].isReturn) refuse('退货单不能撤销')
  if (lines.some(line => line.returned > 0)) refuse('单据已有退货，不能撤销')
  if (refund === 'account' && !partnerOf(world, document)) refuse('匿名用户只能现金退款')
  if (kind === 'purchase') checkStock(world, lines)
  for (const { goodsId, wareHouseId, count, cost, price, listPrice, lots } of lines) {
    if (kind === 'sale') for (const lot of lots) putStock(world, goodsId, wareHouseId, lot)
    else {
      const goods = goodsById(world, goodsId)
      if (goods.costPrice === price) goods.costPrice = listPrice
      moveAverageCost(world, user, goodsId, -count, -cost)
      takeStock(world, goodsId, wareHouseId, count, lots[0].expiryDate)
    }
  }
  document.state = 'cancelled'
  if (state === 'unpaid') return
  document.cancellation = { time, refund }
  const amount = yuan(
    document.deduction + document.debt + (refund === 'account' ? document.paid + document.deposit : 0),
  )
  moveAccount(world, document, user.userName, { kind: 'cancellation', amount, time })
  movePoints(world, document, -1)
}

function moveAccount(
  world: World,
  document: TradeDocument,
  userName: string,
  entry: Pick<AccountEntry, 'kind' | 'amount' | 'time'>,
) {
  const partner = partnerOf(world, document)
  if (partner && entry.amount) bookEntry(world, { userName }, partner, { ...entry, sourceId: document.id })
}

function movePoints(world: World, { partnerId, points, deposit }: TradeDocument, sign: 1 | -1) {
  const member = world.members.find(({ id }) => id === partnerId)
  if (!member) return
  member.accountScore += sign * points
  member.depositAmount = yuan(member.depositAmount + sign * deposit)
}
