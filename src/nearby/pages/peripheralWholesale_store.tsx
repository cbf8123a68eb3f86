/*
 * Shows a shop's goods by type and keeps the user's cart there on the server. The types load
 * first, and their answer starts the goods list. Choosing goods fetches its details and opens the
 * choice of specifications, whose quantities go into the cart that the page frame shows. Settling
 * stores the settlement and the seller under keys and opens the confirmation, which reads both.
 */
import { Badge, Button, NoticeBar } from 'antd-mobile'
import { useEffect, useState } from 'react'
import type { Cart } from '../../cart/Cart'
import { PickerPage } from '../../cart/PickerPage'
import { getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { $list, $record } from '../../core/servers/server'
import { confirm, success, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsCard } from '../../goods/GoodsCard'
import { TitleButton } from '../../ui/buttons'
import { Tabs } from '../../ui/choices/Tabs'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { linesOf, waysText } from '../cart/cartLines'
import { Quantity } from '../cart/Quantity'
import { type OpenedGoods, SkuChoice } from '../cart/SkuChoice'
import { type ServerCart, useServerCart } from '../cart/useServerCart'
import { nearbyKeys, orderingFlow } from '../keys'
import type {
  PeripheralCartLine,
  PeripheralGoods,
  PeripheralGoodsType,
  PeripheralStoreEntry,
  PeripheralStoreInfo,
} from '../records'
import { buyerUrl, getGoodsDetail } from '../requests'

/**
 * The check stands outside Shop so that the hooks in there can count on an id.
 */
export default function NearbyShop() {
  const storeId = getUrlParam('storeId')
  if (storeId) return <Shop storeId={storeId} />
  return (
    <Page title="店铺">
      <EmptyPicture />
    </Page>
  )
}

/** One seller's goods by type, and the user's cart there. */
function Shop({ storeId }: { storeId: string }) {
  // The key holds the shop opened last, which need not be this one: with shop 7 stored and 8 in
  // the address, entry is undefined.
  const [entry] = useState(() => [nearbyKeys.peripheralWholesale_store.get()].find(kept => kept?.storeId === storeId))
  // Goods named in the address are looked for among the entry's top goods. Without an entry or a
  // match, no specifications open by themselves.
  const [wanted] = useState(() => entry?.topThreeGoods?.find(goods => goods.id === getUrlParam('goodsId')))
  const cart = useServerCart(storeId)
  const [opened, setOpened] = useState<OpenedGoods>()
  const { submit } = useSubmit()

  // The type starts empty and accepts turns such a query down, so no goods are asked for until the
  // types are known.
  const first = { storeId, goodType: '' as PeripheralGoodsType['value'], wordKey: '' }
  const list = useServerList<PeripheralGoods, typeof first>(buyerUrl('QueryOnLineStoreGoodsForPage'), first, {
    accepts: ({ goodType }) => goodType !== '',
  })
  const { answer: types, ...loadingTypes } = useAnswer(async () => {
    const known = await $list<PeripheralGoodsType>({ url: buyerUrl('QueryOnLineStoreGoodsType', { storeId }) })
    // The list opens on the type of the wanted goods, so that it fits the specifications that open
    // with it, otherwise on the first type. A shop without types never starts the list from here.
    if (known.length > 0) list.ask({ goodType: wanted?.goodsType ?? known[0].value ?? '' })
    return known
  })
  // Asked apart from the types, so the goods can show before the shop's information is there. The
  // button to that information waits while it loads.
  const { answer: info, phase: infoPhase } = useAnswer(() =>
    $record<PeripheralStoreInfo>({ url: buyerUrl('QueryOnLineStoreByStoreId', { storeId }) }),
  )

  // Details and cart line are both fetched before anything is set, so the choice opens complete,
  // on the first specification and with the quantity already in the cart.
  async function selectSpecs(goods: PeripheralGoods) {
    const detail = await getGoodsDetail(goods.id)
    const [sku] = detail.skuList ?? []
    if (sku) setOpened({ goods, detail, sku, line: await cart.lineOf(sku.id) })
    else toast('该商品暂无可售规格')
  }
  // Runs once on opening, for goods named in the address. Void keeps the promise from being
  // returned as a cleanup function.
  useEffect(() => void (wanted && selectSpecs(wanted)), [])

  // The goods id leaves the address too, or loading the page again would open the same
  // specifications once more.
  function closeSpecs() {
    setOpened(undefined)
    keepArguments({ goodsId: undefined })
  }

  function toStoreDetail() {
    // If the information could not be had, an empty record is stored, which replaces that of a
    // shop looked at before.
    nearbyKeys.peripheralWholesaleStoreInfo.set(info ?? {})
    open('peripheralWholesale_storeDetail')
  }

  // Later parts win: fields of the entry override the names from the shop's information, and the
  // id from the address overrides both. Opened by its address alone, the page has just the
  // information's names.
  const seller = { storeName: info?.storeName, regionName: info?.regionName, ...entry, storeId }
  // A count of 0 becomes null in the badges, so types and goods that are not in the cart carry
  // none. Until the types are loaded, the loading record takes the place of the list.
  return (
    <PickerPage
      title={seller.storeName || '店铺'}
      actions={
        <TitleButton disabled={infoPhase === 'loading'} onClick={toStoreDetail}>
          店铺信息
        </TitleButton>
      }
      cart={shownCart(cart, () => submit(() => settlement(cart, seller)))}
      head={
        <>
          {cart.isUnread && <NoticeBar color="alert" content="购物车加载失败，点击重试" onClick={cart.readAgain} />}
          <SearchLine placeholder="搜索店内商品" {...searchedBy(list, 'wordKey')} />
          {types && types.length > 0 && (
            <Tabs
              tabs={types.map(({ value, label }) => ({
                value,
                label: (
                  <Badge content={linesOf(cart.lines, 'goodsType', value) || null} style={{ '--right': '-8px' }}>
                    {label}
                  </Badge>
                ),
              }))}
              value={list.query.goodType}
              onChange={goodType => list.ask({ goodType })}
            />
          )}
        </>
      }
    >
      {types ? (
        <PagedList list={list}>
          {goods => (
            <GoodsCard
              goods={{ goodsName: goods.goodsName, minImgUrl: goods.goodsImages }}
              onClick={() => submit(() => selectSpecs(goods))}
              side={
                <Badge content={linesOf(cart.lines, 'goodsId', goods.id) || null}>
                  <Button size="small" color="primary" aria-label={`${goods.goodsName}选规格`}>
                    选规格
                  </Button>
                </Badge>
              }
            >
              <div className="soft">{goods.specPackage}</div>
              <div className="price">￥{toThousands(goods.showSalePrice)}</div>
            </GoodsCard>
          )}
        </PagedList>
      ) : (
        <MissingRecord loading={loadingTypes} />
      )}
      {opened && <SkuChoice opened={opened} cart={cart} onClose={closeSpecs} />}
    </PickerPage>
  )
}

/** The confirmation takes its seller from the key, which is another's where this page was opened by its address. */
async function settlement(cart: ServerCart, seller: PeripheralStoreEntry) {
  // Settling is awaited first: if it rejects, both keys keep what they held and the confirmation
  // does not open. The keys must be set before it opens, because it reads them once, at its first
  // render.
  nearbyKeys.peripheralWholesaleSettlementData.set(await cart.settle())
  nearbyKeys.peripheralWholesale_store.set(seller)
  orderingFlow.end()
  open('peripheralWholesale_confirmOrder')
}

/**
 * Fits the server's cart to the shape the page frame shows. Lines with quantity 0 can still be in
 * the cart and are filtered out. An unread cart has its own empty text, so that a failed load does
 * not pass for an empty cart.
 */
const shownCart = (cart: ServerCart, next: () => void): Cart<PeripheralCartLine> => ({
  lines: cart.lines.filter(line => line.quantity > 0),
  labels: {
    title: '已选商品',
    clear: '清空',
    empty: cart.isUnread ? '购物车加载失败' : '请先添加商品到购物车',
    next: '去结算',
  },
  read: line => ({
    name: words`${line.goodsName}`,
    specifications: words`${line.skuName}，${waysText(line)}`,
    unit: line.packageUnit ?? '件',
    count: line.quantity,
    price: line.salePrice,
  }),
  // The key ties a stepper to its specification, so its state does not pass to another line when
  // one above it disappears.
  stepper: line => (
    <Quantity
      key={line.skuId}
      name={words`${line.goodsName}${line.packageUnit}`}
      value={Number(line.quantity)}
      onChange={quantity => cart.setQuantity(line, quantity)}
    />
  ),
  // Removing a line means setting its quantity to 0, after which the filter above hides it.
  del: line => cart.setQuantity(line, 0),
  // Declining the question leaves the cart alone. The message follows only once the clearing has
  // gone through.
  async clear() {
    if (!(await confirm('是否清空购物车', { destroys: true }))) return
    await cart.clear()
    success('操作成功')
  },
  next,
})
