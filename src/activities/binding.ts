/** Which of the store's own goods stands for each goods of an activity. */
import type { BindGoodsLine, CompareGoodsRecord } from './records'

/** The choice moves to this candidate, and is never cleared. */
export const selectGoods = (goods: CompareGoodsRecord, baseGoodsId: string): CompareGoodsRecord => ({
  ...goods,
  details: goods.details?.map(candidate => ({ ...candidate, isBindItem: candidate.baseGoodsId === baseGoodsId })),
})

/** The first candidate is offered only where the server says of each that it is not bound. */
export function preChosen(goods: CompareGoodsRecord): CompareGoodsRecord {
  const [first, ...others] = goods.details ?? []
  const isOpen = first && [first, ...others].every(({ isBindItem }) => isBindItem === false)
  return isOpen ? { ...goods, details: [{ ...first, isBindItem: true }, ...others] } : goods
}

/** What was chosen before a side trip, laid over the server's marks where it is still proposed. */
export const rechosen = (goods: CompareGoodsRecord, chosen?: string): CompareGoodsRecord =>
  chosen !== undefined && goods.details?.some(({ baseGoodsId }) => baseGoodsId === chosen)
    ? selectGoods(goods, chosen)
    : goods

const isBound = (goods?: CompareGoodsRecord) => goods?.details?.some(({ isBindItem }) => isBindItem)

/**
 * The goods as they are to be saved: with what is ticked on screen, whatever the server proposes by now. Only what a
 * colleague has really bound since stays, unless it was chosen anew here.
 */
export const asTicked = (
  shown: CompareGoodsRecord[],
  newest: CompareGoodsRecord[],
  chosen: Record<string, string> = {},
) =>
  shown.flatMap(goods => {
    const now = newest.find(({ activityGoodsId }) => activityGoodsId === goods.activityGoodsId)
    if (!now) return []
    return isBound(now) && !(goods.activityGoodsId in chosen) ? now : { ...goods, bindId: now.bindId }
  })

/** A line for each goods with a choice; of several marks the last counts. */
export const bindLines = (compared: CompareGoodsRecord[], organizationId?: string | null): BindGoodsLine[] =>
  compared.flatMap(({ bindId, activityGoodsId, activityGoodsName, details }) => {
    const chosen = details?.filter(({ isBindItem }) => isBindItem).pop()
    if (!chosen) return []
    const { goodsId, baseGoodsId, goodsName } = chosen
    return [{ organizationId, bindId, activityGoodsId, activityGoodsName, goodsId, baseGoodsId, goodsName }]
  })
