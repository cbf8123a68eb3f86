/** What the subsidy server's calls are written with. */
import type { ErpCall } from '../erp'
import type { ProgrammeGoods, Project, ServicePoint } from '../ledger/subsidyProgramme'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

/**
 * Holds the shape of a subsidy call and the helpers that the action tables share. An action gets
 * the world, the request and the point of the sender, checks ids in the request against that point
 * with ownId or ownOrder, and shapes stored records into rows.
 */
export interface SubsidyCall extends Pick<ErpCall, 'world' | 'body' | 'query'> {
  /** Whose token was sent. */
  point: ServicePoint
}

/** By "<Controller>/<Action>". */
export type Actions = Record<string, (call: SubsidyCall) => object>

/** A call that names a point must name its own. */
export const ownId = (point: ServicePoint, orgId: unknown) => (orgId === point.id ? point.id : refuse('服务点不存在'))

/**
 * An order of another point is refused with the same words as one that does not exist.
 */
export const ownOrder = <Order extends { id: string; orgId: string }>(
  orders: Order[],
  point: ServicePoint,
  id: unknown,
) => orders.find(order => order.id === id && order.orgId === point.id) ?? refuse('订单不存在')

/**
 * A missing search term matches any text, while a missing text counts as empty.
 */
export const holds = (text: string | null | undefined, searched?: string) => (text ?? '').includes(searched ?? '')

/**
 * The dates move with the world's clock: in 2027 a project runs from 2026-10-01 to 2028-03-31.
 */
export function projectRow(world: World, { id, name, subsidiesType, comm }: Project) {
  const year = Number(world.now().slice(0, 4))
  return {
    id,
    name,
    subsidiesType,
    comm,
    startDate: `${year - 1}-10-01 00:00:00`,
    endDate: `${year + 1}-03-31 23:59:59`,
  }
}

export const goodsRow = ({ dosage: _, ...goods }: ProgrammeGoods) => ({
  ...goods,
  convertScale: 1,
  registerName: goods.goodsName,
  manufacturerName: '绿野生物科技有限公司',
  goodsSubType: null,
  registerNumber: null,
  goodsPic: null,
  qrCode: null,
  comm: null,
})
