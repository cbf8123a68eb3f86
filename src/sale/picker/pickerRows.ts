/** The stock of a warehouse as rows of the sale picker: built and ordered once it is loaded, then searched in memory. */
import { isInStock } from '../../cart/gifts/giftRows'
import type { SortChoice, SortOrder } from '../../cart/sort'
import type { Entry } from '../../core/storage/keyForms'
import { decimal, sumOf } from '../../core/values/money'
import { classButtons } from '../../goods/list/filters'
import { groupPackages } from '../../goods/packageRows'
import type { StockLine } from '../../stock/records'
import type { PackageEntry, PickerRow, SuitPart, SuitRecord } from '../records'

export const SUITS = '996'
export const RESTRICTED = '997'

export const saleClasses = [...classButtons, { label: '套装', value: SUITS }]
export const classesWithRestricted = [...saleClasses, { label: '限用农药', value: RESTRICTED }]

/** The rows of an answer: the goods, each at its smallest level, and behind them the suits, which wait for their class to be chosen. */
export function buildRows(lines: StockLine[], suits: SuitRecord[]): PickerRow[] {
  const goods = packageRows(lines.filter(line => line.wareHouseId))
  if (suits.length === 0) return goods
  const partIds = new Set(suits.flatMap(suit => (suit.goodsSuitList ?? []).map(part => part.goodsId)))
  const parts = new Map(goods.filter(row => partIds.has(row.id)).map(row => [row.id, row]))
  return goods.concat(suits.map(suit => suitRow(suit, parts)))
}

/** Every level of some goods as a row, each goods shown at its smallest. */
export function packageRows(lines: StockLine[]): PickerRow[] {
  const rows = groupPackages(lines, packageEntry) as PickerRow[]
  for (const row of rows) row.canPack = row.morePackages.some(isInStock)
  return rows
}

const packageEntry = (line: StockLine): PackageEntry => ({
  specifications: line.specifications ?? '',
  id: line.id,
  packageLevel: line.packageLevel,
  goodsQuantity: line.goodsQuantity,
  goodsName: line.goodsName,
  packageUnit: line.packageUnit,
  baseGoodsCount: line.baseGoodsCount,
})

function suitRow(suit: SuitRecord, goods: Map<string, PickerRow>): PickerRow {
  const listed = suit.goodsSuitList ?? []
  const units = listed.reduce((sum, part) => sum + (part.quantity ?? 0), 0)
  // A suit without that price may be given one at the counter, which its units then share evenly.
  const share = (part: number, whole: number) => (whole ? part / whole : 1 / units)
  const parts = listed.flatMap((part): SuitPart[] => {
    const row = goods.get(part.goodsId)
    if (!row || !part.quantity || (part.state ?? 1) !== 1) return []
    return [
      {
        ...row,
        goodsSuitId: part.suitId,
        quantity: part.quantity,
        retailPercent: share(part.oldPrice, suit.retailPrice),
        memberPercent: share(part.price, suit.memberPrice),
        tradePercent: share(part.wholesalePrice, suit.tradePrice),
      },
    ]
  })
  const deposit = sumOf(parts.map(part => decimal(part.deposit).times(part.quantity)))
  return {
    packageUnit: '套',
    packageLevel: 1,
    specBigQuantity: 1,
    baseGoodsCount: 1,
    baseGoodsId: suit.id,
    wareHouseId: parts[0]?.wareHouseId ?? '',
    ...suit,
    specifications: listed.map(part => part.goodsName).join('+'),
    goodsSuitList: parts,
    isIncomplete: parts.length === 0 || parts.length < listed.length || !suit.retailPrice || !suit.memberPrice,
    deposit: deposit.toNumber(),
    morePackages: [],
    canPack: false,
    show: false,
  }
}

/** How a picker orders its rows. */
export interface Sorting {
  /** What the clerk may choose, with what the two directions mean. */
  orders: SortOrder[]
  /** The direction that turns an order round. */
  reversing: SortChoice['sort']
  /** Where the choice outlasts the page. */
  stored?: Entry<SortChoice>
}

export const downReverses: Sorting = {
  reversing: 'down',
  orders: [
    { type: '1', first: 'down', down: '默认顺序', up: '默认倒序' },
    { type: '4', first: 'up', up: '库存从多到少', down: '库存从少到多' },
  ],
}

export const upReverses: Sorting = {
  reversing: 'up',
  orders: [
    { type: '1', first: 'up', up: '默认顺序', down: '默认倒序' },
    { type: '4', first: 'down', down: '库存从多到少', up: '库存从少到多' },
  ],
}

export const defaultSort = ({ orders: [{ type, first }] }: Sorting): SortChoice => ({ type, sort: first })

/** "1" is the order of the server, "4" the largest stock first. */
export function sortRows(rows: PickerRow[], { type, sort }: SortChoice, { reversing }: Sorting): PickerRow[] {
  const sorted = [...rows]
  if (type === '4') sorted.sort((a, b) => b.goodsQuantity - a.goodsQuantity)
  return sort === reversing ? sorted.reverse() : sorted
}

/** The rows of a class button. */
export function ofClass(rows: PickerRow[], goodsClass: string): PickerRow[] {
  if (!goodsClass) return rows
  if (goodsClass === RESTRICTED) return rows.filter(row => row.isLimit)
  const own = rows.filter(row => String(row.goodsCodeType) === goodsClass)
  return goodsClass === SUITS ? own.map(row => ({ ...row, show: true })) : own
}

/** The lines that are bound to a crop; all of them without one. */
export const ofCrop = <Line extends Pick<StockLine, 'cropList'>>(lines: Line[], crop?: { cropName: string }): Line[] =>
  crop ? lines.filter(line => line.cropList?.some(({ cropName }) => cropName === crop.cropName)) : lines
