import { device, host } from '../core/host'
import type { GoodsRecord } from './records'

/** Prints a goods' barcode label, on the built-in printer or on the Bluetooth one. */
export function printGoodsLabel({ goodsCode = '', goodsName, specPackage = '' }: GoodsRecord) {
  if (device() === 'desktopTerminal') return host()?.hbPrintBarcode?.(goodsCode, goodsName, specPackage)
  host()?.openBlueTooth()
  host()?.printGoodsLabel?.(JSON.stringify([{ goodsName, spec: specPackage, goodsCode }]))
}
