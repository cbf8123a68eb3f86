/*
 * Draws a nearby shop as a card with its place and goods, and leads from there into the shop's
 * page. A tap on a tile goes through `openShop` with that goods, while a tap on the heading is
 * left to the caller's `onOpen`. The shop's record travels to the page by way of `nearbyKeys`; the
 * address carries just the ids.
 */
import { RightOutline } from 'antd-mobile-icons'
import { open } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { Tile } from '../../ui/pictures/Tile'
import { nearbyKeys, orderingFlow } from '../keys'
import type { PeripheralGoods, PeripheralStoreEntry } from '../records'
import './ShopCard.css'

/** With a goods of its three, the shop's page offers that at once. */
export function openShop(shop: PeripheralStoreEntry, goods?: PeripheralGoods) {
  orderingFlow.end()
  // Set before `open`, so that the record is in place by the time the page starts.
  nearbyKeys.peripheralWholesale_store.set(shop)
  open('peripheralWholesale_store', { storeId: shop.storeId, goodsId: goods?.id })
}

/**
 * The slashes between the region's levels are dropped, so "A/B/C" with the address "D" reads
 * "ABCD".
 */
export const placeText = ({ regionName, address }: Omit<PeripheralStoreEntry, 'storeId'>) =>
  words`${regionName?.replace(/\//g, '')}${address}`

export const GoodsTiles = (props: { goods: PeripheralGoods[]; onOpen(goods: PeripheralGoods): void }) => (
  <div className="tiles goods-tiles">
    {props.goods.map(goods => (
      <Tile key={goods.id} picture={goods.goodsImages} name={goods.goodsName} onClick={() => props.onOpen(goods)}>
        <span className="price">￥{toThousands(goods.showSalePrice)}</span>
      </Tile>
    ))}
  </div>
)

/** A shop with its first goods. */
export const ShopCard = ({ shop, onOpen }: { shop: PeripheralStoreEntry; onOpen(): void }) => (
  <div className="card shop-card">
    <button type="button" className="lines" onClick={onOpen}>
      <span className="ends">
        <b className="clip">{shop.storeName}</b>
        <RightOutline />
        <span className="soft clip">{placeText(shop)}</span>
      </span>
    </button>
    {shop.topThreeGoods?.length ? (
      <GoodsTiles goods={shop.topThreeGoods} onOpen={goods => openShop(shop, goods)} />
    ) : (
      <p className="soft">暂无上架商品</p>
    )}
  </div>
)
