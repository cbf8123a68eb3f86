import { type Action, type ErpCall, ok, only, page } from '../erp'
import { distributorStock, warningId, watchedBy, watchedStore } from '../ledger/distributors'
import { goodsById } from '../ledger/goods'
import { refuse } from '../refuse'
import { isFound, stockedGoods } from './answers/goods'

const isShort = ({ count, warning = 0 }: { count: number; warning?: number }) => warning > count

export const GetIsLookStoreList: Action = ({ world, user }) =>
  ok(watchedBy(world, user.storeId).map(({ id, name }) => ({ value: id, label: name })))

/** A row for each goods, with its other packages that fit the query as `children`. */
export const GetGoodsList: Action = ({ world, user, body }) => {
  const { id } = watchedStore(world, user.storeId, body.storeId)
  const levels = distributorStock(world, id)
    .filter(level => isFound(level.goods, body))
    .filter(level => !body.earlyWarningState || isShort(level) === (body.earlyWarningState === 1))
    .map(({ goods, count, warning }) => ({
      ...only(stockedGoods(goods), 'baseGoodsId', 'packageLevel', 'packageUnit', 'goodsName', 'specifications'),
      ...only(stockedGoods(goods), 'goodsTypeName', 'goodsCategoryName', 'minImgUrl'),
      ...only(goods, 'isLimit', 'isEnable', 'isZeroPriceGoods'),
      goodsId: goods.id,
      goodsQuantity: count,
      number: warning,
      goods_stock_supplierId: warning === undefined ? undefined : warningId(id, goods.id),
    }))
  const rows = [...new Set(levels.map(level => level.baseGoodsId))].map(baseGoodsId => {
    const [first, ...children] = levels.filter(level => level.baseGoodsId === baseGoodsId)
    return { ...first, children }
  })
  return page(rows, body)
}

function setWarning({ world, user, body }: ErpCall, goodsIds: string[]) {
  const { id } = watchedStore(world, user.storeId, body.branchStoreId)
  if (!/^\d{1,5}$/.test(body.number)) refuse('请输入整数数量')
  for (const goodsId of goodsIds) world.distributorWarnings.set(warningId(id, goodsId), Number(body.number))
  return ok()
}

export const Add: Action = call => setWarning(call, [goodsById(call.world, call.body.goodsId).id])

export const AddAll: Action = call =>
  setWarning(
    call,
    call.world.goods.map(({ id }) => id),
  )

/** Distributors of the store that run short of its goods. */
export const GetStoreGoodsList: Action = ({ world, user }) =>
  ok(
    watchedBy(world, user.storeId).flatMap(({ id, name }) => {
      const short = distributorStock(world, id)
        .filter(isShort)
        .map(({ goods, count, warning = 0 }) => ({
          ...only(goods, 'goodsName', 'specifications'),
          poornum: warning - count,
        }))
      return short.length ? { storeId: id, storeName: name, getGetStoreGoodsListEntities: short } : []
    }),
  )
