/** On what terms the own shop offers a goods, or all goods at once. */
import type { Check } from '../../core/input/checks'
import { isPlainAmount } from '../../core/input/patterns'
import type { MicroShopGoods, OfferedWays } from '../records'

/** The number that was loaded, or the text that was typed. */
type Held = number | string | null | undefined

type Numbers = 'stockQuantity' | 'memberPrice' | 'goodsSort'

export interface GoodsSettingsForm
  extends Omit<Partial<MicroShopGoods>, Numbers | keyof OfferedWays>,
    Partial<Record<Numbers, Held>>,
    Record<keyof OfferedWays, boolean> {
  isAllGoods: boolean
  goodsId: string
  goodsExtendInfo: string
}

/** The state of a store that has opened online payment. */
export const ONLINE_PAY_OPEN = 9

export const goodsSettings = (goods: MicroShopGoods): GoodsSettingsForm => ({
  ...goods,
  isAllGoods: false,
  goodsId: goods.id,
  goodsExtendInfo: goods.goodsExtendInfo ?? '',
  goodsBaseInfo: goods.goodsBaseInfo ?? '',
  isOnLinePay: Boolean(goods.isOnLinePay),
  isSigningPay: Boolean(goods.isSigningPay),
  isStorePickup: Boolean(goods.isStorePickup),
  isStoreDelivery: Boolean(goods.isStoreDelivery),
})

/** What this does not set stays as the goods opened last has left it. */
export const allGoodsSettings = (last?: GoodsSettingsForm): GoodsSettingsForm => ({
  goodsId: '',
  goodsSort: 1,
  ...last,
  isAllGoods: true,
  stockQuantity: 0,
  goodsExtendInfo: '',
  goodsBaseInfo: '',
  isOnLinePay: true,
  isSigningPay: true,
  isStorePickup: true,
  isStoreDelivery: true,
})

/** A 0 that nobody typed is a number that was never set. */
const isWhole = (held: Held) => Boolean(held) && /^(0|[1-9]\d*)$/.test(String(held))

export const settingsChecks: Check<GoodsSettingsForm>[] = [
  [form => !isWhole(form.stockQuantity), '请输入正确的库存量'],
  [form => !isPlainAmount(String(form.memberPrice)) || !Number(form.memberPrice), '请输入正确的微店售价'],
  [form => !form.isAllGoods && !isWhole(form.goodsSort), '请输入正确的销售排序'],
  [form => !form.isAllGoods && Number(form.goodsSort) === 0, '销售排序不能为0'],
  [form => !form.isOnLinePay && !form.isSigningPay, '在线支付和货到付款不能同时为否'],
  [form => !form.isStorePickup && !form.isStoreDelivery, '是否自提和是否外送不能同时为否'],
]

const noWays = { isOnLinePay: false, isSigningPay: false, isStorePickup: false, isStoreDelivery: false }

/** `isCashOnly` is the build whose shops take no online payment, whatever the switches show. */
export function addRequest(form: GoodsSettingsForm, isCashOnly: boolean) {
  const { isAllGoods, goodsId, stockQuantity, goodsSort, goodsExtendInfo } = form
  const { isOnLinePay, isSigningPay, isStorePickup, isStoreDelivery } = form
  const forced = isCashOnly && { isOnLinePay: false, isSigningPay: true }
  const terms = { stockQuantity, goodsExtendInfo, isOnLinePay, isSigningPay, isStorePickup, isStoreDelivery, ...forced }
  const item = { goodsId, goodsSort, ...terms, goodsPrice: Number(form.memberPrice) }
  return isAllGoods
    ? { isAllGoods, ...terms, list: [] }
    : { isAllGoods, stockQuantity: 0, goodsExtendInfo: '', ...noWays, ...forced, list: [item] }
}

export type MicroShopAddRequest = ReturnType<typeof addRequest>
