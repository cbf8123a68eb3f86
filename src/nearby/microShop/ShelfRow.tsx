/*
 * Draws one goods of the shelf with its price, stock and state, and hands the tap on its button to
 * the parent. The unfolding part holds the rest, with the ways worked out from the goods' flags by
 * the same function that the cart uses.
 */
import { Button } from 'antd-mobile'
import { toThousands } from '../../core/values/money'
import { GoodsCard } from '../../goods/GoodsCard'
import { offeredWays } from '../cart/cartLines'
import type { MicroShopGoods } from '../records'
import { shelfLabel } from './shelf'

/**
 * Two ways give "自提、外送"; an empty list joins to an empty text and so shows "未设置".
 */
const labels = (ways: { label: string }[]) => ways.map(way => way.label).join('、') || '未设置'

/** A goods of the own shop; its terms unfold. */
export function ShelfRow({ goods, onOperations }: { goods: MicroShopGoods; onOperations(): void }) {
  const { goodsPayType, goodsDeliveryType } = offeredWays(goods)
  // A missing shop stock shows as 0, and the time of synchronising is cut to its first ten
  // characters.
  return (
    <GoodsCard
      goods={goods}
      side={
        <>
          <Button size="small" aria-label={`${goods.goodsName}操作`} onClick={onOperations}>
            操作
          </Button>
          <div className="soft">{shelfLabel(goods)}</div>
        </>
      }
    >
      <div className="soft">{goods.specifications}</div>
      <div className="soft">
        <span className="price">￥{toThousands(goods.memberPrice)}</span> 微店库存 {goods.stockQuantity ?? 0}
      </div>
      <details className="soft">
        <summary>更多</summary>
        <div>商品库存：{goods.erpStockQuantity}</div>
        <div>销售排序：{goods.goodsSort}</div>
        <div>支付：{labels(goodsPayType)}</div>
        <div>配送：{labels(goodsDeliveryType)}</div>
        <div>同步时间：{goods.syncTime?.slice(0, 10)}</div>
        {goods.goodsExtendInfo && <div>补充信息：{goods.goodsExtendInfo}</div>}
      </details>
    </GoodsCard>
  )
}
