/*
 * Shows shops and popular goods for the buyer's region, with ways on to the shop list, the orders
 * and the choice of a region. The place comes from what was kept or from locating; its region id
 * drives both requests in RegionOffer. Without a place nothing is requested, and the page asks the
 * buyer to choose a region instead.
 */
import { Button, ErrorBlock } from 'antd-mobile'
import { EnvironmentOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { RowButton, TitleButton } from '../../ui/buttons'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { useAnswer, useSideList } from '../../ui/useAnswer'
import type { PeripheralGoods, PeripheralStoreEntry } from '../records'
import { buyerUrl } from '../requests'
import { keptLocation, locate, regionIdOf, UNLOCATED } from '../shops/location'
import { GoodsTiles, openShop, ShopCard } from '../shops/ShopCard'

const chooseLocation = () => open('peripheralWholesale_location')

/** Where buying from the shops around begins. */
export default function NearbyHome() {
  // The initializer runs only on the first render, and locates only when no place is kept.
  // setPlace is called solely while there is no place, so the regionId of a mounted RegionOffer
  // does not change here; check its two requests before making the place replaceable.
  const [place, setPlace] = useState(() => keptLocation.get() ?? locate())

  return (
    <Page
      title="周边批发"
      actions={
        <TitleButton onClick={() => (place ? chooseLocation() : setPlace(locate()))}>
          <EnvironmentOutline /> {place?.subLocality || UNLOCATED}
        </TitleButton>
      }
      foot={
        <div className="page-buttons">
          <Button onClick={() => open('peripheralWholesale_orderList')}>我的订单</Button>
        </div>
      }
    >
      {place ? (
        <RegionOffer regionId={regionIdOf(place)} />
      ) : (
        <ErrorBlock status="empty" title="还不知道您在哪里" description="" style={{ paddingTop: 48 }}>
          <Button color="primary" onClick={chooseLocation}>
            选择地区
          </Button>
        </ErrorBlock>
      )}
    </Page>
  )
}

function RegionOffer({ regionId }: { regionId: string }) {
  // Popular goods are an extra: their heading and card appear only once there is at least one.
  const hotGoods = useSideList(() =>
    $list<PeripheralGoods>({ url: `${buyerUrl('QueryOnlineHotGoodsByRegion')}?regionId=${regionId}` }),
  )
  // Asks for the first three shops only, and the button in the heading leads to the full list.
  // Until an answer arrives the rows are an empty array, and the remaining fields tell HeldList
  // how the loading stands.
  const { answer: shops = [], ...loading } = useAnswer(() =>
    $list<PeripheralStoreEntry>({
      url: buyerUrl('QueryLineStoreForPage'),
      data: { wordKey: '', regionId, pageIndex: 1, pageSize: 3 },
      loading: true,
    }),
  )

  // openShop wants a shop entry, so one is put together from the goods, with that goods as its
  // only top goods. A goods without a storeId belongs to no shop that could be opened, and the tap
  // does nothing.
  function openHotGoods(goods: PeripheralGoods) {
    const { storeId, storeName } = goods
    if (storeId) openShop({ storeId, storeName, topThreeGoods: [goods] }, goods)
  }

  return (
    <>
      <h2 className="group-heading">
        周边店铺
        <RowButton text="更多店铺" onClick={() => open('peripheralWholesale_list')} />
      </h2>
      <HeldList rows={shops} loading={loading} emptyText="该地区还没有店铺">
        {shop => <ShopCard shop={shop} onOpen={() => openShop(shop)} />}
      </HeldList>
      {hotGoods.length > 0 && (
        <>
          <h2 className="group-heading">热门商品</h2>
          <div className="card">
            <GoodsTiles goods={hotGoods} onOpen={openHotGoods} />
          </div>
        </>
      )}
    </>
  )
}
