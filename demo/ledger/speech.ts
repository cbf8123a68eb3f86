/** The speech service: a plain reader of a few sentence shapes with the ledger's own names, and what it has booked. */
import { priceKey } from '../../src/bookkeeping/record/preview'
import { type LedgerPreview, PHOTO, PURCHASE, RECORDING, RETAIL, WHOLESALE } from '../../src/bookkeeping/records'
import { refuse } from '../refuse'
import { numberOf } from './amounts'
import { bookDocument, doneDocuments, type TradeDocument } from './documents'
import { bookedGoods, catalogueOf, goodsOf } from './goods'
import { memberOf, membersOf } from './members'
import { spokenOrders } from './spokenOrders'
import { HEAD } from './stores'
import { supplierOf, suppliersOf } from './suppliers'
import type { User } from './users'
import { defaultWarehouse } from './warehouses'
import type { Past, Seed, World } from './world'

export interface SpeechRecord {
  id: string
  storeId: string
  speechText: string
  speechUrl?: string
  fileType?: number
  /** Once it is written. */
  documentId?: string
}

declare module './world' {
  interface World {
    speechRecords: SpeechRecord[]
  }
}

export const seed: Seed = { speechRecords: () => [] }

export const PURCHASE_RETURN = 40

/** A recording of the demo host says in its address what was spoken. Any other file tells of the same sale. */
export const heardIn = (address: string) =>
  new URLSearchParams(address.split('?')[1]).get('spoken') ?? spokenOrders.retail

const verbs: [RegExp, number][] = [
  [/退/, PURCHASE_RETURN],
  [/进/, PURCHASE],
  [/批发/, WHOLESALE],
  [/买|卖/, RETAIL],
]

/** "两瓶草甘膦", perhaps followed by "单价12元" or "每瓶12元". */
const spokenLine =
  /([\d.]+|[一二两三四五六七八九十]+)([瓶袋箱盒件支卷台个双把包吨])([^，,、和。；\s]+?)(?:[，,]?(?:单价|每.)([\d.]+)[元块]?)?(?=[，,、和。；\s]|$)/g

/** Digits, or words up to "九十九". */
function countOf(spoken: string) {
  const digit = (word: string) => (word ? '一二三四五六七八九'.indexOf(word.replace('两', '二')) + 1 : 0)
  const [tens, ones] = spoken.split('十')
  return Number(spoken) || (ones === undefined ? digit(tens) : (digit(tens) || 1) * 10 + digit(ones))
}

const isWithSupplier = (orderType: number) => orderType === PURCHASE || orderType === PURCHASE_RETURN

/** Partners and goods that the store does not know are left out. */
export function readOrder(world: World, storeId: string, text: string): LedgerPreview {
  const [member, supplier] = [membersOf(world, storeId), suppliersOf(world, storeId)].map(partners =>
    partners.find(({ name }) => text.includes(name)),
  )
  // A name may hold a verb: 浙北农资批发部.
  const said = text.replace(supplier?.name ?? member?.name ?? '', '')
  const [, orderType] = verbs.find(([verb]) => verb.test(said)) ?? refuse(`没有听懂，请这样说：${spokenOrders.retail}`)
  const partner = isWithSupplier(orderType) ? supplier : member
  const details = [...said.matchAll(spokenLine)].flatMap(([, count, unit, name, price]) => {
    const goods = catalogueOf(world, storeId).find(own => own.goodsName.includes(name) && own.packageUnit === unit)
    if (!goods) return []
    const { id, goodsName, packageUnit, specMetering, specUnit, retailPrice, tradePrice, costPrice } = goods
    const prices = { retailPrice, tradePrice, costPrice, ...(price && { [priceField(orderType)]: Number(price) }) }
    return [
      {
        goodsId: id,
        goodsName,
        isGift: false,
        packageUnit,
        specMetering,
        specUnit,
        quantity: countOf(count),
        ...prices,
      },
    ]
  })
  return { orderType, targetId: partner?.id, targetName: partner?.name, details }
}

const priceField = (orderType: number) => priceKey({ orderType: isWithSupplier(orderType) ? PURCHASE : orderType })

/** In the default warehouse, and paid in cash. */
export function bookPreview(world: World, user: User, preview: LedgerPreview, remark = ''): TradeDocument {
  const { orderType, targetId, details } = preview
  const wareHouseId = defaultWarehouse(world, user.storeId).id
  const lines = details.map(line => ({
    goodsId: goodsOf(world, user.storeId, line.goodsId).id,
    wareHouseId,
    count: numberOf(line.quantity),
    price: numberOf(line[priceField(orderType)]),
  }))
  if (isWithSupplier(orderType)) {
    const partner = supplierOf(world, user.storeId, targetId || refuse('请选择供应商'))
    return bookDocument(world, user, {
      kind: orderType === PURCHASE ? 'purchase' : 'purchaseReturn',
      partner,
      lines,
      remark,
    })
  }
  const partner = targetId ? memberOf(world, user.storeId, targetId) : undefined
  const channel = orderType === WHOLESALE ? 'wholesale' : 'retail'
  return bookDocument(world, user, { kind: 'sale', channel, partner, lines, remark })
}

/** Notes a text in the record that a form names; one that is written, or unknown, is followed by a new one. */
export function noteSpeech(world: World, storeId: string, id: unknown, said: Omit<SpeechRecord, 'id' | 'storeId'>) {
  const open = world.speechRecords.find(known => known.id === id && known.storeId === storeId && !known.documentId)
  if (open) return Object.assign(open, said)
  const record: SpeechRecord = { id: world.newId('speech-'), storeId, ...said }
  world.speechRecords.unshift(record)
  return record
}

/** Now and then one of the day's documents was spoken, photographed or typed. */
export const past: Past = (world, { daysAgo, at }) => {
  if (daysAgo % 4 !== 0) return
  at(18, () => {
    const kind = daysAgo % 12 === 0 ? 'purchase' : 'sale'
    const { id, partnerName, lines } = doneDocuments(world, HEAD, kind).pop() ?? refuse('没有单据')
    const goods = lines.map(({ goodsId, count }) => {
      const { packageUnit, goodsName } = bookedGoods(world, goodsId)
      return `${count}${packageUnit}${goodsName}`
    })
    const speechText = (kind === 'sale' ? `${partnerName || '散客'}买` : `从${partnerName}进`) + goods.join('、')
    const file =
      kind === 'purchase'
        ? { speechUrl: '/demo/papers/进货单据', fileType: PHOTO }
        : daysAgo % 8 === 0 && { speechUrl: '/demo/recordings/voice.wav', fileType: RECORDING }
    noteSpeech(world, HEAD, '', { speechText, ...file, documentId: id })
  })
}
