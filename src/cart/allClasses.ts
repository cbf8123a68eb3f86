import { type GoodsFilter, noFilter } from '../goods/list/filters'

/**
 * A picker offers the goods of one class, and what is scanned may be of any. The answered function loads all of them:
 * true once they are there, false where they were. Scans that follow each other wait for one load.
 */
export function allClasses(inForce: () => GoodsFilter, load: (filter: GoodsFilter) => Promise<unknown>) {
  let loading: Promise<unknown> | undefined
  return async () => {
    if (!inForce().goodsType) return false
    loading ??= load(noFilter).finally(() => {
      loading = undefined
    })
    await loading
    return true
  }
}
