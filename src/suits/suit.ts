/** From a saved suit to the lines and the form of the editor, and back. */

import { totalOf } from '../cart/lines'
import { digestOf } from '../core/servers/doubtRules'
import { toThousands } from '../core/values/money'
import { words } from '../core/values/words'
import { packageParts, packageText } from '../goods/packageText'
import { SUITS } from '../sale/picker/pickerRows'
import type { Price } from '../sale/prices'
import type { CartLine } from '../sale/records'
import type { StockLine } from '../stock/records'
import type { SuitForm, SuitPart, SuitRecord } from './records'

/** Its prices travel as texts, and follow from the parts. */
type SuitContent = Omit<SuitRecord, 'price' | 'memberPrice' | 'tradePrice'>

export const partsOf = (suit: SuitContent): SuitPart[] => suit.requestAddGoodsSuitDetails ?? []

/** Some suits were saved with the path of a placeholder for a picture. */
export const pictureOf = (address?: string | null) => (address && address !== 'img/zwtp.png' ? address : undefined)

export const suitPrice = (lines: CartLine[], price: Price): string =>
  toThousands(totalOf(lines.map(line => ({ price: line[price], count: line.selectCount }))))

export const formOf = (suit: SuitContent): SuitForm => ({
  suitName: suit.name ?? '',
  suitLabel: suit.goodsClassLabel ?? '',
  img: pictureOf(suit.minImgUrl),
})

/** One "20瓶/箱" would read as 120 bottles. */
export const unitOf = (part: SuitPart) => words`${part.packageUnit}`.replace(/^.*\//, '')

/** A saved part knows nothing of stock, cost or deposit, nor who may buy it: see `withStock`. */
export const linesOf = (suit: SuitContent, wareHouseId: string): CartLine[] =>
  partsOf(suit).map(
    part =>
      ({
        id: part.goodsId,
        goodsName: part.goodsName,
        goodsType: Number(SUITS),
        isGift: false,
        isIncomplete: true,
        wareHouseId,
        selectCount: part.quantity ?? 0,
        specMetering: part.specMetering,
        specUnit: part.specUnit,
        specifications: packageText(part),
        specPackage: packageText(part),
        packageUnit: unitOf(part),
        retailPrice: part.oldPrice,
        memberPrice: part.price,
        tradePrice: part.wholesalePrice,
      }) as CartLine,
  )

export const isSavedPart = (line: CartLine) => Boolean(line.isIncomplete && !line.goodsSuitList)

/** A saved part can be sold once its stock line was found: with its deposit, its points and what the regulator says of it today. */
export function withStock(line: CartLine, stock: StockLine[]): CartLine {
  const found = isSavedPart(line) && stock.find(({ id, wareHouseId }) => id === line.id && wareHouseId)
  return found ? { ...found, ...line, isIncomplete: false } : line
}

function partOf(line: CartLine): SuitPart {
  const { conversions } = packageParts(line.specifications, line.packageLevel)
  return {
    goodsId: line.id,
    goodsName: line.goodsName,
    quantity: line.selectCount,
    wholesalePrice: line.tradePrice ?? 0,
    oldPrice: line.retailPrice ?? 0,
    price: line.memberPrice ?? 0,
    specUnit: line.specUnit,
    specMetering: line.specMetering,
    packageUnit: conversions.join('*') || line.packageUnit,
  }
}

/** The prices travel as they are shown: "1,234.50". */
const suitHead = (form: SuitForm, lines: CartLine[], picture?: string) => ({
  memberPrice: suitPrice(lines, 'memberPrice'),
  price: suitPrice(lines, 'retailPrice'),
  tradePrice: suitPrice(lines, 'tradePrice'),
  goodsClassLabel: form.suitLabel,
  minImgUrl: picture,
  maxImgUrl: picture,
  goodsType: SUITS,
})

export const addedSuit = (form: SuitForm, lines: CartLine[]) => ({
  name: form.suitName,
  ...suitHead(form, lines, form.img),
  list: lines.map(partOf),
})

export const updatedSuit = (form: SuitForm, lines: CartLine[], { id, storeId }: SuitContent) => ({
  name: form.suitName,
  id,
  storeId,
  ...suitHead(form, lines, form.img ?? ''),
  requestAddGoodsSuitDetails: lines.map(line => ({ suitId: id, ...partOf(line) })),
})

/** Tells whether a suit has been changed: all that an update replaces. */
export const digest = (suit: SuitContent) => digestOf(updatedSuit(formOf(suit), linesOf(suit, ''), suit))
