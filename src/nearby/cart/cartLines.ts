/** The lines of the cart that the server keeps, and the ways in which they are paid and got. */
import type { Option } from '../../ui/choices/options'
import type { ChosenWays, OfferedWays, PeripheralCartLine } from '../records'

export const PAID_ONLINE = 1
export const PAID_ON_DELIVERY = 2

const payWays = [
  { value: '1', label: '在线支付', flag: 'isOnLinePay' },
  { value: '2', label: '货到付款', flag: 'isSigningPay' },
] as const

const deliveryWays = [
  { value: '1', label: '自提', flag: 'isStorePickup' },
  { value: '2', label: '外送', flag: 'isStoreDelivery' },
] as const

export const offeredWays = (goods: OfferedWays): Record<keyof ChosenWays, Option[]> => ({
  goodsPayType: payWays.filter(({ flag }) => goods[flag]),
  goodsDeliveryType: deliveryWays.filter(({ flag }) => goods[flag]),
})

/** "在线支付-自提" */
export function waysText({ goodsPayType, goodsDeliveryType }: ChosenWays) {
  const label = (ways: readonly Option[], way: unknown) => ways.find(({ value }) => value === String(way))?.label ?? ''
  return `${label(payWays, goodsPayType)}-${label(deliveryWays, goodsDeliveryType)}`
}

export type WayTexts = Record<keyof ChosenWays, string>

/** The first of each pair that the seller allows. */
export function firstWays(goods: OfferedWays): WayTexts {
  const { goodsPayType, goodsDeliveryType } = offeredWays(goods)
  return { goodsPayType: goodsPayType[0]?.value ?? '', goodsDeliveryType: goodsDeliveryType[0]?.value ?? '' }
}

/** What the choice of a SKU shows: its line in the cart, or else one of it with the ways that stood before. */
export const choiceOf = (line: PeripheralCartLine | null, ways: WayTexts) => ({
  quantity: Number(line?.quantity ?? 1),
  goodsPayType: String(line?.goodsPayType ?? ways.goodsPayType),
  goodsDeliveryType: String(line?.goodsDeliveryType ?? ways.goodsDeliveryType),
})

/** A line as it is saved and settled. Its quantity is the new total, never a difference. */
export const cartSkuLine = (line: Omit<PeripheralCartLine, 'id'>) => ({
  storeId: line.storeId,
  goodsVersion: line.goodsVersionString,
  goodsId: line.goodsId,
  skuId: line.skuId,
  skuVersion: line.skuVersionString,
  userId: line.userId,
  skuName: line.skuName,
  salePrice: line.salePrice,
  quantity: line.quantity,
  goodsPayType: line.goodsPayType,
  goodsDeliveryType: line.goodsDeliveryType,
})

export type CartSkuLine = ReturnType<typeof cartSkuLine>

/** How many lines, not pieces, the cart has of a type or a goods. */
export const linesOf = (lines: PeripheralCartLine[], field: 'goodsType' | 'goodsId', value: unknown) =>
  lines.filter(line => String(line[field]) === String(value)).length
