/*
 * Gathers sample codes of several kinds into one flat list, each with the text that a scan would
 * yield. Payment codes and goods that the store lacks come from fixed tables; the rest is read
 * from the world on each call, so the list follows its current state.
 */
import { paymentCodes, traceAddress } from './codes'
import { unstocked } from './goodsBase'
import { collections } from './recyclingOrders'
import { unitCode } from './units'
import type { World } from './world'

/**
 * `kind` is shared by entries of the same sort, `name` tells them apart, and `text` is the code's
 * content.
 */
export interface OfferedScan {
  kind: string
  name: string
  text: string
}

/** What the panel of the demo host offers to scan. */
export function offeredScans(world: World): OfferedScan[] {
  const { goods } = world
  const smallest = goods.filter(level => level.packageLevel === 1)
  // Goods without a register number drop out here, and get a barcode entry but no trace code.
  const labelled = smallest.filter(level => level.registerNumber?.startsWith('PD20'))
  // The unregistered bag code is built from the number of trace codes: with 25 of them it reads
  // 3310000025.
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
    // A central point is not taken over.
    ...world.units
      .filter(unit => unit.subTag === 1)
      .map(unit => ({ kind: '回收点码', name: unit.name, text: `${unitCode(unit)},${unit.subTag}` })),
    ...world.traceCodes
      .slice(-9)
      .map(code => ({ kind: '包装袋码', name: code.bound ? '已绑定' : '未绑定', text: code.codeNo })),
    { kind: '包装袋码', name: '未登记', text: `33${10_000_000 + world.traceCodes.length}` },
    ...collections(world)
      .filter(order => !order.isHandedOn)
      .map(order => ({ kind: '回收单', name: order.giver, text: order.orderNo })),
  ]
}
