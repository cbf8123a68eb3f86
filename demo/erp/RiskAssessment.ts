/*
 * Rates a store's risk from its profile, its expiring goods and its bookings of the last 30 days.
 * GetRisk hands out the points and the limits, and Add applies the same tables, so a change to
 * them reaches both.
 */
import { AddDays, dateText, now } from '../../src/core/values/time'
import { type Action, ok } from '../erp'
import { doneDocuments } from '../ledger/documents'
import { profileOf } from '../ledger/storeProfiles'
import { storeOf } from '../ledger/stores'
import { GoodsStockTempMessage } from './GoodsStock'

/**
 * The points add up to 100, the score that Add starts from. The keys are also the labels of the
 * failed items.
 */
const points = {
  isPhone: 5,
  isEnterpriseCreditCode: 10,
  isBusinessLicenseCode: 10,
  isLogin: 5,
  isPurchaseA: 10,
  isPurchaseB: 10,
  isSalaA: 10,
  isSalaB: 10,
  isGoods: 10,
  isSpecification: 10,
  isRegulatory: 10,
}
/**
 * Must run from the highest limit down, because Add takes the first one that the score reaches.
 */
const lowestScores = { isTypeA: 80, isTypeB: 60, isTypeC: 40 }
const days = 30

export const GetRisk: Action = () => ok({ days, countType: 100, ...points, ...lowestScores })

/** The failed items in their order, then the level; nothing for a store without a failure. */
export const Add: Action = call => {
  const { world, user } = call
  const store = profileOf(world, storeOf(world, user))
  const { data: hasExpiring } = GoodsStockTempMessage(call) as { data: boolean }
  const startTime = dateText(AddDays(now(), -days))
  // Cut to its date, each document still counts once in the length, while a Set counts the days:
  // three purchases on one day and one on the next are 4 documents on 2 days, which passes both
  // checks.
  const [purchases, sales] = (['purchase', 'sale'] as const).map(kind =>
    doneDocuments(world, user.storeId, kind, { startTime }).map(({ time }) => time.slice(0, 10)),
  )
  const checks: [keyof typeof points, boolean, string][] = [
    ['isEnterpriseCreditCode', !store.enterpriseCreditCode, '统一社会信用代码未完善'],
    ['isBusinessLicenseCode', !store.businessLicenseCode, '经营许可证编号未完善'],
    ['isPurchaseA', purchases.length < 4, `近${days}天进货记账${purchases.length}笔，不足4笔`],
    ['isPurchaseB', new Set(purchases).size < 2, `近${days}天进货记账不足2天`],
    ['isSalaA', sales.length < 20, `近${days}天销货记账${sales.length}笔，不足20笔`],
    ['isSalaB', new Set(sales).size < 10, `近${days}天销货记账不足10天`],
    ['isGoods', hasExpiring, '有商品临期'],
  ]
  const failed = checks.filter(([, hasFailed]) => hasFailed).map(([label, , value]) => ({ label, value }))
  const score = failed.reduce((rest, { label }) => rest - points[label], 100)
  // A missing credit code, a missing licence and expiring goods leave 100 - 30 = 70, which misses
  // 80 but reaches 60: isTypeB. Below 40 it is isTypeD.
  const level = Object.entries(lowestScores).find(([, lowest]) => score >= lowest)?.[0] ?? 'isTypeD'
  return ok(failed.length > 0 ? [...failed, { label: level, value: '' }] : [])
}
