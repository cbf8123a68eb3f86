/** The codes of the demo world: what a scanner reads from its goods, and what a customer shows to pay. */
import type { GoodsRecord } from '../../src/goods/records'
import { unstocked } from './goodsBase'
import { collections } from './recyclingOrders'
import { unitCode } from './units'
import type { World } from './world'

/**
 * The address on a pesticide label, different on every bottle. Its 32 digits hold the registration
 * number, the package level and a serial number.
 */
function traceAddress({ registerNumber, packageLevel }: GoodsRecord, serial: number): string {
  const registration = registerNumber?.replace('PD20', '')
  return `http://trace.demo/q?c=1${registration}1${String(packageLevel).padStart(3, '0')}${String(serial).padStart(21, '0')}`
}

/** The goods level behind a scanned label address. */
export function goodsOfTrace(world: World, address: string): GoodsRecord | undefined {
  const [, registration, level] = /c=1(\d{6})1(\d{3})\d{21}$/.exec(address) ?? []
  return world.goods.find(
    goods => goods.registerNumber === `PD20${registration}` && goods.packageLevel === Number(level),
  )
}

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

export interface OfferedScan {
  kind: string
  name: string
  text: string
}

/** What the panel of the demo host offers to scan. */
export function offeredScans(world: World): OfferedScan[] {
  const { goods } = world
  const smallest = goods.filter(level => level.packageLevel === 1)
  const labelled = smallest.filter(level => level.registerNumber?.startsWith('PD20'))
  return [
    { kind: '付款码', name: '付款成功', text: paymentCodes.paid },
    { kind: '付款码', name: '免密支付', text: paymentCodes.atOnce },
    { kind: '付款码', name: '余额不足', text: paymentCodes.failed },
    { kind: '付款码', name: '迟迟不付', text: paymentCodes.unanswered },
    { kind: '付款码', name: '已经过期', text: paymentCodes.refused },
    ...smallest.map(level => ({ kind: '商品条码', name: level.goodsName, text: level.goodsCode ?? '' })),
    ...labelled.map((level, index) => ({
      kind: '追溯码',
      name: level.goodsName,
      text: traceAddress(level, index + 1),
    })),
    { kind: '追溯码', name: '店里没有的商品', text: unstocked[0].qrCode ?? '' },
    { kind: '商品条码', name: '店里没有的三种商品', text: unstocked[1].barCode ?? '' },
    ...world.units.map(unit => ({ kind: '回收点码', name: unit.name, text: `${unitCode(unit)},${unit.subTag}` })),
    ...collections(world)
      .filter(order => !order.isHandedOn)
      .map(order => ({ kind: '回收单', name: order.giver, text: order.orderNo })),
  ]
}
