/** As which of the store's own goods, and in which of its packages, each line of a bought order goes into stock. */
import type { LineProposal, LocalGoodsCandidate, PeripheralOrderLine, PeripheralOrderRecord } from '../records'

/** A goods that the user has chosen for the order line `joinId`. */
export interface ChosenGoods extends LocalGoodsCandidate {
  joinId: string
}

/** A later choice for a line takes the place of the earlier one. */
export const withChoice = (chosen: ChosenGoods[], goods: ChosenGoods) => [
  ...chosen.filter(other => other.joinId !== goods.joinId),
  goods,
]

/**
 * The choices as the server has them now: a goods that was edited since may have other levels. Of one that was just
 * created only the id is known; where it is proposed for its line, it is so in the package that fits.
 */
export const refreshed = (
  chosen: ChosenGoods[],
  proposals: LineProposal[],
  catalogue: LocalGoodsCandidate[],
): ChosenGoods[] =>
  chosen.flatMap(({ joinId, baseGoodsId, packageUnit }) => {
    const levels = [...proposedFor(joinId, proposals), ...catalogue].filter(goods => goods.baseGoodsId === baseGoodsId)
    const goods = levels.find(level => level.packageUnit === packageUnit) ?? levels[0]
    return goods ? { ...goods, joinId } : []
  })

const proposedFor = (lineId: string, proposals: LineProposal[]) => proposals.find(({ id }) => id === lineId)?.list ?? []

const pickName = (lineId: string, goods: LocalGoodsCandidate) => `${lineId}/${goods.baseGoodsId}/${goods.packageUnit}`

/** What the user has picked on the page. */
export interface ReceivingPicks {
  warehouseId?: string
  /** By `pickName`. */
  units: Record<string, string>
  /** Of several candidates the one that is received, by the id of its line. */
  goods: Record<string, string>
}

export const noPicks: ReceivingPicks = { units: {}, goods: {} }

export interface Candidate extends LocalGoodsCandidate {
  /** Tells it from the candidates of all lines. */
  pickName: string
  /** The receiving unit; empty while none is chosen. */
  selectSpecs: string
}

export interface ReceivingRow {
  line: PeripheralOrderLine
  candidates: Candidate[]
  received?: Candidate
}

export interface Offered {
  order: PeripheralOrderRecord
  proposals: LineProposal[]
  chosen: ChosenGoods[]
}

/** A chosen goods stands in place of the proposals. Its unit is preset only where its own level has the line's. */
export const receivingRows = ({ order, proposals, chosen }: Offered, picks: ReceivingPicks): ReceivingRow[] =>
  (order.orderDetials ?? []).map(line => {
    const choice = chosen.find(({ joinId }) => joinId === line.id)
    const offered = choice ? [choice] : proposedFor(line.id, proposals)
    const candidates = offered.map(goods => {
      const name = pickName(line.id, goods)
      const unit = picks.units[name] ?? (goods.packageUnit === line.packageUnit ? goods.packageUnit : '')
      return { ...goods, pickName: name, selectSpecs: levelOf(goods, unit)?.packageUnit ?? '' }
    })
    const received = candidates.find(({ pickName }) => pickName === picks.goods[line.id]) ?? candidates[0]
    return { line, candidates, received }
  })

const levelOf = ({ otherPackages }: LocalGoodsCandidate, unit?: string | null) =>
  otherPackages?.find(level => level.packageUnit === unit)

/** What the first line that lacks something lacks. */
export function receivingRefusal(rows: ReceivingRow[]): string | undefined {
  for (const { line, candidates } of rows) {
    if (candidates.length === 0) return `请选择或新增本地商品 [${line.goodsName}]`
    if (candidates.some(({ selectSpecs }) => !selectSpecs)) return `请选择商品 [${line.goodsName}]的收货规格`
  }
}

/** Nothing is converted: the line's quantity and price are booked in whichever unit was chosen. */
export const receivingBody = (
  order: PeripheralOrderRecord,
  rows: ReceivingRow[],
  { warehouseId, userId }: Record<'warehouseId' | 'userId', string>,
) => ({
  warehouseId,
  onLineOrderDeliveryRequest: { storeId: order.storeId, userId, orderId: order.id },
  details: rows.map(({ line, received }) => ({
    id: line.id,
    costPrice: line.amount,
    quantity: line.quantity,
    goodsId: received && levelOf(received, received.selectSpecs)?.id,
    qrCode: received?.qrCode,
  })),
})

export type ReceivingBody = ReturnType<typeof receivingBody>
