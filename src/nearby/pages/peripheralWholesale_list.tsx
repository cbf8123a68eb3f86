/*
 * Lists the shops around the kept place, searchable by name, and opens a shop that has goods to
 * show.
 */
import { useRef, useState } from 'react'
import { toast } from '../../core/tell'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { PeripheralStoreEntry } from '../records'
import { buyerUrl } from '../requests'
import { keptLocation, placeText, regionIdOf } from '../shops/location'
import { openShop, ShopCard } from '../shops/ShopCard'

/**
 * A missing list of goods counts like an empty one: the shop is not opened and a message says why.
 */
const toDetail = (shop: PeripheralStoreEntry) => (shop.topThreeGoods?.length ? openShop(shop) : toast('该店铺暂无商品'))

/** All shops of the region. Without a region none is listed until the list is searched or pulled. */
export default function NearbyShops() {
  const [place] = useState(keptLocation.get)
  // The ref keeps one and the same object over all renders, because accepts below compares by
  // identity. A fresh literal at each render would no longer equal the first query, which would
  // then pass without a place.
  const first = useRef({ wordKey: '', regionId: regionIdOf(place) }).current
  const list = useServerList<PeripheralStoreEntry, typeof first>(buyerUrl('QueryLineStoreForPage'), first, {
    accepts: query => Boolean(place) || query !== first,
  })
  return (
    <Page title="周边店铺" head={<SearchLine placeholder="搜索店铺名称" {...searchedBy(list, 'wordKey')} />}>
      <p className="soft list-count">{placeText(place)}</p>
      <PagedList list={{ ...list, pull: async () => void list.ask() }}>
        {shop => <ShopCard shop={shop} onOpen={() => toDetail(shop)} />}
      </PagedList>
    </Page>
  )
}
