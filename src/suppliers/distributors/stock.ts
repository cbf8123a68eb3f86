/** The stock of a distributor, as the store that supplies him sees it. */
import { decimal } from '../../core/values/money'
import { groupPackages, type PackageChoice } from '../../goods/packageRows'
import type { GoodsRecord } from '../../goods/records'

/** One package of a goods. */
export interface DistributorStock
  extends Pick<
    GoodsRecord,
    | 'baseGoodsId'
    | 'packageLevel'
    | 'goodsName'
    | 'specifications'
    | 'packageUnit'
    | 'goodsCategoryName'
    | 'minImgUrl'
    | 'isLimit'
    | 'isEnable'
    | 'isZeroPriceGoods'
  > {
  goodsId: string
  goodsTypeName?: string | null
  goodsQuantity?: number | null
  /** The warning stock, and the id of its record once one was set. */
  number?: number | null
  goods_stock_supplierId?: string | null
  /** The other packages of the goods. */
  children?: DistributorStock[] | null
}

/** A package that a distributor runs short of; `poornum` is the count that is missing. */
export interface Shortage {
  goodsName: string
  specifications: string
  poornum: number
}

export type StockRow = DistributorStock & { id: string } & PackageChoice<{
    id: string
    specifications: string
    packageLevel: number
  }>

/** Every package becomes a row; the smallest stands for its goods. */
export const stockRows = (answer: DistributorStock[]): StockRow[] =>
  groupPackages(
    answer.flatMap(row => [row, ...(row.children ?? [])]).map(row => ({ ...row, id: row.goodsId })),
    ({ id, specifications, packageLevel }) => ({ id, specifications: specifications ?? '', packageLevel }),
  )

const missing = ({ number, goodsQuantity }: DistributorStock) => decimal(number).minus(decimal(goodsQuantity))

export const isShort = (row: DistributorStock) => missing(row).gt(0)

export const shortages = (rows: DistributorStock[]): Shortage[] =>
  rows.filter(isShort).map(row => ({
    goodsName: row.goodsName,
    specifications: row.specifications ?? '',
    poornum: missing(row).toNumber(),
  }))
