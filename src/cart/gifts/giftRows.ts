import { groupPackages } from '../../goods/packageRows'
import type { StockLine } from '../../stock/records'

export type GiftRow = ReturnType<typeof giftRows>[number]

/** The stock of a warehouse as the gift list offers it, what is in stock first. The texts for what is missing travel with the gift. */
export function giftRows(lines: StockLine[]) {
  const rows = groupPackages(
    lines.filter(line => line.id && line.wareHouseId),
    ({ id, packageLevel, specifications }) => ({ id, packageLevel, specifications: specifications ?? '' }),
  )
  for (const row of rows) {
    row.goodsName ||= '商品名：暂无'
    row.manufacturerName ||= '生产商：暂无'
    if (!row.specPackage || row.specPackage === '0/') row.specPackage = '商品规格：暂无'
  }
  return [...rows.filter(isInStock), ...rows.filter(row => !isInStock(row))]
}

export const isInStock = (line: Pick<StockLine, 'goodsQuantity'>) => line.goodsQuantity > 0
