/** The crop of application: what a buyer will put a pesticide on, which some regions want to know of each sold line. */
import type { GiftLine } from '../../cart/records'
import { PESTICIDE } from '../../goods/list/filters'
import { packageText } from '../../goods/packageText'
import type { StockLine } from '../../stock/records'
import type { CartLine, SuitPart } from '../records'

/** A sold line, a part of a suit or a gift, with its crop. */
export interface UseMedicationLine extends StockLine {
  useMedication?: string
  goodsSuitId?: string
  goodsSuitName?: string
  giftGoodsParentId?: string
  /** Where the server names the goods of a stock line once more. */
  goodsId?: string | null
}

/** Such a line in the dialog. */
export interface AskedLine extends UseMedicationLine {
  isRequired: boolean
  /** What the register offers: a crop, or a crop and a pest joined by "_". */
  selectCropList: string[]
}

/** Of which goods the region wants the crop. */
export interface CropPolicies {
  pesticides: boolean
  restricted: boolean
  vegetable: boolean
  cowpea: boolean
}

/** What the register says of a pesticide, by its number. One for cowpeas is one for vegetables too. */
export type Marks = Record<string, 'vegetable' | 'cowpea' | undefined>

type Goods = Pick<StockLine, 'goodsType' | 'isLimit' | 'isEnable' | 'registerNumber'>

/** What the rules read of an order's line. */
export interface OrderedGoods extends Partial<Goods> {
  goodsId: string
  specifications?: string | null
  goodsSuitId?: string
  isGift?: boolean | null
  giftGoodsParentId?: string
  useMedication?: string
}

const isPesticide = ({ goodsType }: Partial<Goods>) => Number(goodsType) === PESTICIDE
const isRestricted = ({ isLimit, isEnable }: Partial<Goods>) => Boolean(isLimit || isEnable)
const isMarked = ({ registerNumber }: Partial<Goods>, marks: Marks, as: 'vegetable' | 'cowpea') =>
  [as, 'cowpea'].includes(marks[registerNumber ?? ''] ?? '')

const partLine = (suit: CartLine, part: SuitPart): UseMedicationLine => ({
  ...part,
  isLimit: part.isLimit ?? part.prohibitionState === 4,
  isEnable: part.isEnable ?? part.prohibitionState === 3,
  baseGoodsId: part.baseGoodsId ?? part.id,
  goodsSuitName: suit.goodsName,
})

/**
 * The pesticides of a sale: ordinary lines, parts of suits, and the gifts that are none of these. Other goods
 * are listed when they have `stopped` the sale, which else could never go on.
 */
export function listedLines(lines: CartLine[], gifts: GiftLine[], stopped: string[]): UseMedicationLine[] {
  const isListed = (line: StockLine) => isPesticide(line) || stopped.includes(line.id)
  const sold = [
    ...lines.filter(line => !line.goodsSuitList?.length),
    ...lines.flatMap(suit => (suit.goodsSuitList ?? []).map(part => partLine(suit, part))),
  ].filter(isListed)
  const isSameParentGoods = (gift: GiftLine) =>
    sold.some(line => line.id === gift.baseGoodsId && line.specifications === gift.specifications)
  return [...sold, ...gifts.filter(gift => isListed(gift) && !isSameParentGoods(gift))]
}

export const needsCrop = (line: Goods, policies: CropPolicies, marks: Marks) =>
  policies.pesticides ||
  (policies.restricted && isRestricted(line)) ||
  (policies.vegetable && isMarked(line, marks, 'vegetable')) ||
  (policies.cowpea && isMarked(line, marks, 'cowpea'))

/** "草甘膦水剂(500毫升/瓶)" */
export const lineName = (line: StockLine) => `${line.goodsName}(${line.specifications || packageText(line)})`

type Place = Pick<OrderedGoods, 'goodsSuitId' | 'isGift' | 'giftGoodsParentId'>

const isSameSuit = (a: Place, b: Place) => (a.goodsSuitId ?? '') === (b.goodsSuitId ?? '')
const givenWith = (line: Place) => Boolean(line.isGift) && line.giftGoodsParentId
const isSamePlace = (a: Place, b: Place) => isSameSuit(a, b) && givenWith(a) === givenWith(b)
const areBothInSuitsOrNone = (a: Place, b: Place) => Boolean(a.goodsSuitId) === Boolean(b.goodsSuitId)

/** What was entered for a line before, be it nothing. The same goods in two suits, or given with two lines, keep their own crops. */
export function enteredCrop(line: UseMedicationLine, stored: UseMedicationLine[]): string {
  const alike = stored.filter(
    other =>
      other.baseGoodsId === line.baseGoodsId &&
      other.specifications === line.specifications &&
      areBothInSuitsOrNone(other, line),
  )
  return (alike.find(other => isSamePlace(other, line)) ?? alike[0])?.useMedication ?? ''
}

/** The crop that an order's line is sent with. A gift takes that of the same goods, wherever they are sold. */
export function orderedCrop(goods: OrderedGoods, stored: UseMedicationLine[]): string | undefined {
  const filled = stored.filter(line => line.useMedication)
  const alike = filled.filter(
    line =>
      line.id === goods.goodsId &&
      line.specifications === goods.specifications &&
      (goods.isGift || areBothInSuitsOrNone(line, goods)),
  )
  const fallback = filled.find(line => line.goodsId === goods.goodsId && isSameSuit(line, goods))
  return (alike.find(line => isSamePlace(line, goods)) ?? alike[alike.length - 1] ?? fallback)?.useMedication
}

/** The goods of a prescription are for its crop, until the clerk says otherwise. */
export const withPrescribedCrop = (stored: UseMedicationLine[], lines: CartLine[], useMedication: string) => [
  ...stored,
  ...lines.filter(line => !stored.some(({ id }) => id === line.id)).map(line => ({ ...line, useMedication })),
]

/** A deleted line takes its crops along, but leaves them to the remaining `gifts` of the same goods. */
export function withoutLine(stored: UseMedicationLine[], { id }: CartLine, gifts: GiftLine[]): UseMedicationLine[] {
  const isGone = (line: UseMedicationLine) =>
    line.goodsSuitId ? line.goodsSuitId === id : line.id === id && !line.isGift
  const kept = stored.filter(line => !isGone(line))
  const heirs = gifts.flatMap(gift => {
    const given = { ...gift, goodsId: gift.id }
    const useMedication = orderedCrop(given, stored)
    return useMedication && !orderedCrop(given, kept) ? { ...gift, useMedication } : []
  })
  return [...heirs, ...kept]
}

export const withoutGift = (stored: UseMedicationLine[], gift: GiftLine) =>
  stored.filter(line => !(line.id === gift.id && isSamePlace(line, gift)))

/** The first crop, for the prescription note. Only one that the register offered has a pest, though that may be empty. */
export function firstCrop(lines: AskedLine[]): { cropName: string; pestName?: string } | undefined {
  const line = lines.find(line => line.useMedication)
  if (!line?.useMedication) return undefined
  if (!line.selectCropList.includes(line.useMedication)) return { cropName: line.useMedication }
  const [cropName, pestName = ''] = line.useMedication.split('_')
  return { cropName, pestName }
}

export interface MissingCrops {
  text: string
  goodsIds: string[]
}

/** Why an order may not go yet. The first rule that applies ends the check, and only the last two ask the register. */
export async function missingCrops(
  ordered: OrderedGoods[],
  policies: CropPolicies,
  lookUp: (goods: OrderedGoods[]) => Promise<Marks>,
): Promise<MissingCrops | undefined> {
  const lacking = ordered.filter(line => !line.useMedication)
  const missing = (kind: string, needs: (line: OrderedGoods) => boolean) => {
    const goodsIds = lacking.filter(needs).map(line => line.goodsId)
    return goodsIds.length ? { text: `检测到所选${kind}商品有施用作物未填写，请填写！`, goodsIds } : undefined
  }
  if (policies.pesticides && lacking.some(isPesticide)) return missing('', isPesticide)
  if (policies.restricted && lacking.some(isRestricted)) return missing('禁限用', isRestricted)
  if (!(policies.vegetable || policies.cowpea) || !lacking.some(isPesticide)) return undefined
  const marks = await lookUp(lacking)
  return policies.vegetable
    ? missing('蔬菜', line => isMarked(line, marks, 'vegetable'))
    : missing('豇豆', line => isMarked(line, marks, 'cowpea'))
}
