import { $list } from '../../core/servers/server'
import { alert } from '../../core/tell'
import { moneyKeys } from '../keys'
import { withLoaded } from './cart'
import type { ScoreCartLine, ScoreGoodsRecord } from './records'

export const MALL_GOODS = '/Api/ClientGoods/GetAll'

/** Brings the kept cart up to date with newly loaded goods, and says so. Answers it where something has changed. */
export function followGoods(loaded: ScoreGoodsRecord[]): ScoreCartLine[] | undefined {
  const { cart, changes } = withLoaded(moneyKeys.scoreGoods.get() ?? [], loaded)
  if (changes.length === 0) return undefined
  moneyKeys.scoreGoods.set(cart)
  alert(
    changes.map(change => <div key={change}>{change}</div>),
    '购物车中的商品有变化',
  )
  return cart
}

/** The goods of a cart as they are now. The server finds them by their names alone. */
export async function loadGoods(cart: ScoreCartLine[]): Promise<ScoreGoodsRecord[]> {
  const asked = cart.map(({ goodsName }) => {
    const data = { goodsName, goodsTypeId: '', start: 0, end: 0, pageIndex: 1, pageSize: 100 }
    return $list<ScoreGoodsRecord>({ url: MALL_GOODS, data })
  })
  return (await Promise.all(asked)).flat()
}
