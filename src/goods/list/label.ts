import { host, useD2 } from '../../core/host/host'
import type { GoodsLabelRecord, GoodsRecord } from '../records'

export const labelOf = (goods: GoodsRecord): GoodsLabelRecord => ({
  goodsName: goods.goodsName,
  spec: goods.specPackage ?? '',
  goodsCode: goods.goodsCode ?? '',
})

/** Prints a goods' barcode label, on the built-in printer or on the Bluetooth one. */
export function printGoodsLabel(goods: GoodsRecord) {
  const label = labelOf(goods)
  if (useD2) return host()?.hbPrintBarcode?.(label.goodsCode, label.goodsName, label.spec)
  host()?.openBlueTooth()
  host()?.printGoodsLabel?.(JSON.stringify([label]))
}
