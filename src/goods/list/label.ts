import { host, useD2 } from '../../core/host'
import type { GoodsLabelRecord, GoodsRecord } from '../records'

/** Prints a goods' barcode label, on the built-in printer or on the Bluetooth one. */
export function printGoodsLabel({ goodsCode = '', goodsName, specPackage = '' }: GoodsRecord) {
  if (useD2) return host()?.hbPrintBarcode?.(goodsCode, goodsName, specPackage)
  const labels: GoodsLabelRecord[] = [{ goodsName, spec: specPackage, goodsCode }]
  host()?.openBlueTooth()
  host()?.printGoodsLabel?.(JSON.stringify(labels))
}
