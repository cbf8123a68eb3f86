import type { Count, NotedUsage } from '../cart/records'
import type { PackageChoice } from '../goods/packageRows'
import type { StockLine } from '../stock/records'

/** A package level of a goods in the warehouse of the sale. */
export interface PackageEntry
  extends Pick<StockLine, 'id' | 'packageLevel' | 'goodsQuantity' | 'goodsName' | 'packageUnit' | 'baseGoodsCount'> {
  specifications: string
}

/** A stock line as the sale picker offers it. */
export interface PickerRow extends StockLine, PackageChoice<PackageEntry> {
  /** Some level of the goods has stock that can be packed or unpacked. */
  canPack: boolean
  /** The parts of a suit; other goods have none. */
  goodsSuitList?: SuitPart[]
  /**
   * A suit that cannot be sold: a part has no quantity, is off the shelf or not in this warehouse, or it has no price to
   * share out. Also the part of a saved suit, until it was found in the stock.
   */
  isIncomplete?: boolean
  /** What was scanned for this goods: traceability addresses and barcodes. */
  qrCodeList?: string[]
}

/** A part of a suit: the stock line of its goods, with its share of the suit's prices. */
export interface SuitPart extends PickerRow {
  goodsSuitId: string
  /** Units of the part in one suit. */
  quantity: number
  /** The part's prices in the suit, as fractions of the suit's own. */
  retailPercent: number
  memberPercent: number
  tradePercent: number
  /** Stands in for missing flags: 3 banned, 4 restricted. */
  prohibitionState?: number | null
}

/** A suit as the server lists it beside the stock lines of a warehouse. */
export interface SuitRecord {
  id: string
  goodsName: string
  firstLetter?: string
  goodsCodeType: number
  retailPrice: number
  memberPrice: number
  tradePrice: number
  goodsClassLabel?: string
  goodsQuantity: number
  goodsSuitList:
    | {
        goodsId: string
        suitId: string
        goodsName: string
        quantity: number | null
        /** Its retail, member and trade price in the suit. */
        oldPrice: number
        price: number
        wholesalePrice: number
        /** 1 while on the shelf. */
        state?: number | null
      }[]
    | null
}

/** A line of a sale cart: the row it came from, with the chosen count and prices. The cart has one line for each goods id. */
export interface CartLine extends PickerRow, NotedUsage {
  selectCount: Count
  isGift: boolean
  /** Of the prescription note, on every line: its water in kilograms, and that its crop goes on the receipt. */
  drugNum?: string | null
  chufangPrint?: boolean | null
}

/** What a sale needs of a dosing formula's goods: the store's id of a package level, and how many of it. */
export interface FormulaGoods {
  storeGoodsId?: string | null
  goodsName: string
  quantity?: number | null
}
