/** The prescription note of a sale: how each pesticide is used, and on which crop. What is typed is kept on the lines. */
import type { GiftLine } from '../../cart/records'
import { prescriptionNotes } from '../../receipts/notes'
import type { CartLine } from '../records'
import type { PesticideUsage } from './records'

export interface NotedGoods {
  lines: CartLine[]
  gifts: GiftLine[]
}

/** What a sold line's usage reads until one is typed. A gift always begins with the registered one. */
export type FirstUsage = 'none' | 'registered'

/** By registration number. */
export type Usages = Record<string, PesticideUsage | undefined>

export interface NoteRow {
  goodsId: string
  goodsName: string
  usageMethod: string
  consideration: string
  /** It goes on the receipt. */
  isShow: boolean
}

/** What the goods are for. */
export interface NotedCrop {
  plantName: string
  growthPhaseName: string
  pestName: string
}

export const noCrop: NotedCrop = { plantName: '', growthPhaseName: '', pestName: '' }

export interface NoteCrop extends NotedCrop {
  /** Kilograms of water, as typed. */
  dosage: string
  isShow: boolean
}

/** The note as an order carries it. */
export interface OrderNote {
  recipelList: NoteRow[]
  pest: Omit<NoteCrop, 'plantName'> & { plantName?: string }
}

const NONE = '无'

export const registrationOf = (line: { registerNumber?: string | null }) => line.registerNumber ?? ''

/** The pesticides that are sold, then those that are only given: a gift of sold goods shares their row. */
export const notedLines = ({ lines, gifts }: NotedGoods) =>
  [...lines, ...gifts].filter(
    (line, index, all) => Number(line.goodsCodeType) === 1 && all.findIndex(({ id }) => id === line.id) === index,
  )

/** A pesticide has its row once the register has answered for it. */
export const noteRows = (goods: NotedGoods, usages: Usages, firstUsage: FirstUsage): NoteRow[] =>
  notedLines(goods).flatMap(line => {
    const usage = usages[registrationOf(line)]
    if (!usage) return []
    const registered = (line.isGift || firstUsage === 'registered') && usage.apiRegistGoodsUseList?.[0]?.usageMode
    return {
      goodsId: line.id,
      goodsName: line.goodsName,
      usageMethod: line.useMethod ?? (registered || NONE),
      consideration: usage.technology || NONE,
      isShow: line.isPrint ?? false,
    }
  })

export function rowEdited({ lines, gifts }: NotedGoods, { goodsId, usageMethod, isShow }: NoteRow): NotedGoods {
  const noted = <Line extends { id: string }>(line: Line) =>
    line.id === goodsId ? { ...line, useMethod: usageMethod, isPrint: isShow } : line
  return { lines: lines.map(noted), gifts: gifts.map(noted) }
}

type Mixing = Pick<NoteCrop, 'dosage' | 'isShow'>

export const keptMixing = (lines: CartLine[]): Mixing => ({
  dosage: lines.find(line => line.drugNum)?.drugNum ?? '',
  isShow: lines.some(line => line.chufangPrint),
})

/** Every line keeps the water and the crop's switch, so that they outlast any of the others. */
export function withMixing(goods: NotedGoods, { dosage, isShow }: Mixing): NotedGoods {
  const isKept = goods.lines.every(line => (line.drugNum ?? '') === dosage && Boolean(line.chufangPrint) === isShow)
  return isKept
    ? goods
    : { ...goods, lines: goods.lines.map(line => ({ ...line, drugNum: dosage, chufangPrint: isShow })) }
}

/** Whether the buyer is to get any usage advice, so that a note without the register's answer would lack some. */
export const givesAdvice = ({ lines, gifts }: NotedGoods) =>
  [...lines, ...gifts].some(line => line.isPrint || line.useMethod)

export const holdsAnything = ({ isShow, ...texts }: NoteCrop, { lines, gifts }: NotedGoods) =>
  isShow || Object.values(texts).some(text => text.trim()) || [...lines, ...gifts].some(line => line.isPrint)

/** Without a stage or a pest it is for all of them. */
const named = <Crop extends Omit<NotedCrop, 'plantName'>>(crop: Crop): Crop => ({
  ...crop,
  growthPhaseName: crop.growthPhaseName || '全周期',
  pestName: crop.pestName || NONE,
})

export const orderNote = (rows: NoteRow[], crop: NoteCrop): OrderNote => ({
  recipelList: rows.map(row => ({ ...row, usageMethod: row.usageMethod || NONE })),
  pest: { ...named(crop), plantName: crop.plantName === NONE ? undefined : crop.plantName || undefined },
})

/** On a receipt no field of the crop stays empty. */
export const printedNote = ({ recipelList, pest }: Partial<OrderNote>) =>
  prescriptionNotes({ recipelList, pest: pest && { ...named(pest), plantName: pest.plantName || NONE } })
