import { host, useD2 } from '../../core/host/host'
import type { GoodsLabelRecord, GoodsRecord } from '../records'

/** Prints a goods' barcode label, on the built-in printer or on the Bluetooth one. */
export function printGoodsLabel(goods: GoodsRecord) {
  const { goodsName, specPackage, goodsCode } = goods
  const label: GoodsLabelRecord = { goodsName, spec: specPackage ?? '', goodsCode: goodsCode ?? '' }
  if (useD2) return host()?.hbPrintBarcode?.(label.goodsCode, label.goodsName, label.spec)
  host()?.openBlueTooth()
  host()?.printGoodsLabel?.(JSON.stringify([label]))
}
