/** The codes of the demo world: what a scanner reads from its goods, and what a customer shows to pay. */
import type { GoodsRecord } from '../../src/goods/records'
import type { World } from './world'

/**
 * The address on a pesticide label, different on every bottle. Its 32 digits hold the registration
 * number, the package level and a serial number.
 */
export function traceAddress({ registerNumber, packageLevel }: GoodsRecord, serial: number): string {
  const registration = registerNumber?.replace('PD20', '')
  return `http://trace.demo/q?c=1${registration}1${String(packageLevel).padStart(3, '0')}${String(serial).padStart(21, '0')}`
}

/** Whether a scanned address stands on the label of this goods level. */
export function isOnLabel({ registerNumber, packageLevel }: GoodsRecord, address: string): boolean {
  const [, registration, level] = /c=1(\d{6})1(\d{3})\d{21}$/.exec(address) ?? []
  return registerNumber === `PD20${registration}` && packageLevel === Number(level)
}

/** The goods level behind a scanned label address. */
export const goodsOfTrace = (world: World, address: string): GoodsRecord | undefined =>
  world.goods.find(goods => isOnLabel(goods, address))

/** Whether a sale that stands has this code on a line that was not given back. */
export const isSold = (world: World, code: string) =>
  world.documents.some(
    ({ kind, state, lines }) =>
      kind === 'sale' &&
      state !== 'cancelled' &&
      lines.some(line => line.returned < line.count && line.codes.includes(code)),
  )

/** What customers show to pay, by what becomes of it. */
export const paymentCodes = {
  /** Paid after some seconds. */
  paid: '134567890123456789',
  /** Needs no password. */
  atOnce: '134567890123456781',
  failed: '287654321098765432',
  /** The customer never confirms. */
  unanswered: '130000000000000007',
  refused: '2800000000000000004',
}
