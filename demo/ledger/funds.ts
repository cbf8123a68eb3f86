/** The store's own money. It is not booked a second time: it follows from documents, deposits, account entries and incomes. */
import { yuan } from './amounts'
import type { DepositRefund } from './deposits'
import { depositOnAccount, type TradeDocument } from './documents'
import type { World } from './world'

/** What every store began with. */
const OPENING_BALANCE = 200_000

export const flowTypes = [
  '销售收款',
  '销售退款',
  '销售撤单',
  '进货付款',
  '进货退款',
  '进货撤单',
  '会员账款',
  '供应商账款',
  '其他收入',
  '收押金',
  '退押金',
  '撤销退押金',
] as const

/**
 * The sign of money gives the direction: positive comes into the store, negative leaves it.
 */
interface Flow {
  type: (typeof flowTypes)[number]
  orderId: string
  orderNumber?: string
  time: string
  money: number
  remark?: string
}

/**
 * The sign is seen from the store's side, so a purchase that paid 500 becomes -500 and its return
 * brings money back.
 */
const documentFlows: Record<TradeDocument['kind'], { type: Flow['type']; sign: 1 | -1 }> = {
  sale: { type: '销售收款', sign: 1 },
  saleReturn: { type: '销售退款', sign: -1 },
  purchase: { type: '进货付款', sign: -1 },
  purchaseReturn: { type: '进货退款', sign: 1 },
}

/** A deposit is no price, and stands in a line of its own. */
function flowsOfDocument(document: TradeDocument): Flow[] {
  const { id, orderNo, kind, state, time, paid, cancellation, partnerName } = document
  // A cancelled document still yields its first flows, because the money did move at the time. Any
  // other document that is not done yields none.
  if (state !== 'done' && !cancellation) return []
  const { type, sign } = documentFlows[kind]
  const flow: Flow = { type, orderId: id, orderNumber: orderNo, time, money: sign * paid, remark: partnerName }
  // The part of the deposit that went on account is taken off, as this line shows just what was
  // paid at once. If nothing remains, fundsOf drops the line.
  const money = sign * (document.deposit - depositOnAccount(document))
  const deposit: Flow = { ...flow, type: sign > 0 ? '收押金' : '退押金', money }
  // Without a cash refund the cancellation moves no funds, so the first two flows stand alone.
  if (cancellation?.refund !== 'cash') return [flow, deposit]
  const undoing = kind.startsWith('sale') ? '销售撤单' : '进货撤单'
  // For a sale that paid 100 with a deposit of 10, a cash cancellation gives +100 and +10 at the
  // time of sale, then -100 and -10 at the time of cancelling.
  return [flow, deposit, undone(flow, undoing, cancellation.time), undone(deposit, '退押金', cancellation.time)]
}

const undone = (flow: Flow, type: Flow['type'], time: string): Flow => ({ ...flow, type, time, money: -flow.money })

/**
 * A revoked refund keeps its own line and gains an opposite one at the time of revoking, so
 * earlier balances do not change.
 */
function flowsOfRefund({ id, orderNo, time, paid, memberName, revokedAt }: DepositRefund): Flow[] {
  const flow: Flow = { type: '退押金', orderId: id, orderNumber: orderNo, time, money: -paid, remark: memberName }
  return revokedAt ? [flow, undone(flow, '撤销退押金', revokedAt)] : [flow]
}

/** Every change of a store's funds with the balances around it, the oldest first. */
export function fundsOf(world: World, storeId: string) {
  const own = <Row extends { storeId: string }>(rows: Row[]) => rows.filter(row => row.storeId === storeId)
  // Entries without a payType are left out of the funds.
  const byHand = own(world.accountEntries).filter(entry => entry.payType)
  const flows = [
    ...own(world.documents).flatMap(flowsOfDocument),
    ...own(world.depositRefunds).flatMap(flowsOfRefund),
    ...byHand.map(({ id, orderNo, holderId, time, amount, remark }): Flow => {
      // The same positive amount means opposite things: paid to a supplier it leaves the store,
      // from a member it comes in. A holder who is not among the suppliers is treated as a member.
      const isSupplier = world.suppliers.some(supplier => supplier.id === holderId)
      const type = isSupplier ? '供应商账款' : '会员账款'
      return { type, orderId: id, orderNumber: orderNo, time, money: isSupplier ? -amount : amount, remark }
    }),
    ...own(world.incomes).map(
      ({ id, time, amount, typeName }): Flow => ({
        type: '其他收入',
        orderId: id,
        time,
        money: amount,
        remark: typeName,
      }),
    ),
  ]
  // The balance runs along with the sorted flows, so sorting has to come first. From 200000 a
  // first flow of 120 ends at 200120, where the next begins.
  let balance = OPENING_BALANCE
  return flows
    .filter(flow => flow.money !== 0)
    .sort((a, b) => a.time.localeCompare(b.time))
    .map((flow, place) => {
      const beginTotalMoney = balance
      balance = yuan(balance + flow.money)
      // Numbers are given after the empty flows are dropped, so they have no gaps, starting at
      // LS00000001. They are worked out anew on each call, and a flow with an earlier time shifts
      // those after it.
      const serialNumber = `LS${String(place + 1).padStart(8, '0')}`
      return { ...flow, serialNumber, beginTotalMoney, endTotalMoney: balance }
    })
}
