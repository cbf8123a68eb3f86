/** What service points order from the programme's wholesale points. */
import { refuse } from '../refuse'
import { sumOf, yuan } from './amounts'
import { type Awaited, approvedProject, dueSoon, isDue, programmeGoodsById } from './subsidyProgramme'
import type { Seed, World } from './world'

export const wholesalePoints = [
  { id: 'wholesale-1', name: '余杭区农资配送中心' },
  { id: 'wholesale-2', name: '瓶窑供销批发站' },
]

/**
 * The states of an order. The first two are only derived from the time; `endedAs` ever receives
 * just the last two.
 */
const ORDERED = 0
const DELIVERED = 2
export const COMPLETED = 3
export const CANCELLED = 5

interface Wanted {
  projectId: string
  targetOrgId: string
  orderType: number
  comm?: string
  orderRecords: { goodsId: string; saleCount: number }[]
}

/**
 * What was asked for, plus what the server adds. `dueAt` stands for the delivery here, not for a
 * review.
 */
export interface SubsidyPurchase extends Wanted, Awaited {
  id: string
  orgId: string
  orderNo: string
  orderTime: string
  totalAmount: number
  /** Until the point has ended it, its state is a matter of time. */
  endedAs?: number
}

declare module './world' {
  interface World {
    /** The newest first. */
    subsidyPurchases: SubsidyPurchase[]
  }
}

export const seed: Seed = { subsidyPurchases: () => [] }

/**
 * `endedAs` has priority, so an ended order no longer depends on the clock. Until then the order
 * turns from ordered to delivered when `dueAt` is reached.
 */
export const purchaseStatus = (world: World, order: SubsidyPurchase) =>
  order.endedAs ?? (isDue(world, order) ? DELIVERED : ORDERED)

export const purchasedAmount = ({ goodsId, saleCount }: Wanted['orderRecords'][number]) =>
  yuan(programmeGoodsById(goodsId).goodsPrice * saleCount)

export function orderGoods(world: World, orgId: string, wanted: Wanted, dueAt = dueSoon(world)): SubsidyPurchase {
  // Refuses a point that is not approved for the project, and yields the goods that may be ordered
  // under it.
  const { goodsIds } = approvedProject(world, orgId, wanted.projectId)
  if (!wholesalePoints.some(({ id }) => id === wanted.targetOrgId)) refuse('批发商不存在')
  if (wanted.orderRecords.length === 0) refuse('订单没有商品')
  // Only whole packages, at least one, of the project's own goods. `Number.isInteger` also turns
  // away NaN and numbers sent as text.
  for (const { goodsId, saleCount } of wanted.orderRecords)
    if (!goodsIds.includes(goodsId) || !Number.isInteger(saleCount) || saleCount < 1) refuse('订单商品有误')
  const id = world.newId()
  const totalAmount = sumOf(wanted.orderRecords, purchasedAmount)
  const order = { ...wanted, id, orgId, orderNo: `BTCG${id}`, orderTime: world.now(), totalAmount, dueAt }
  // All checks come before this line, so a refused order leaves no trace. Adding at the front
  // keeps the newest first.
  world.subsidyPurchases.unshift(order)
  return order
}

/**
 * Allows two steps only: ordered to cancelled, and delivered to completed. An order that has ended
 * has status 3 or 5 and fits neither, so it cannot be ended twice. Completion matters for the
 * stock, as `packagesReceived` counts completed orders alone.
 */
export function endPurchase(world: World, order: SubsidyPurchase, state: number) {
  const status = purchaseStatus(world, order)
  if (state === CANCELLED && status !== ORDERED) refuse('只有未配送的订单可以撤销')
  if (state !== CANCELLED && (state !== COMPLETED || status !== DELIVERED)) refuse('只有已配送的订单可以确认完成')
  order.endedAs = state
}

/** The packages of a goods that have reached a point. */
export const packagesReceived = (world: World, orgId: string, goodsId: string) =>
  sumOf(
    world.subsidyPurchases.filter(order => order.orgId === orgId && order.endedAs === COMPLETED),
    order => sumOf(order.orderRecords, line => (line.goodsId === goodsId ? line.saleCount : 0)),
  )
