/*
 * Shows the shelf of the own micro-shop and runs what is picked for a goods or for the whole shop.
 * A tap on a row opens a menu whose answer leads to editing, a change of state, the display
 * information or sharing. Editing one goods and adding all share one path, which first waits for
 * the state of online payment. Pages opened from here get their data through session keys, set
 * before the page is opened.
 */
import { Button, NoticeBar } from 'antd-mobile'
import { useRef } from 'react'
import { getStoreInfo } from '../../account/ownStore'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { $http, showAnew } from '../../core/servers/server'
import { longToast, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { pickAction } from '../../ui/choices/pickAction'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { askOver } from '../../ui/overlay'
import { Page } from '../../ui/Page'
import { RichText } from '../../ui/RichText'
import { Sheet } from '../../ui/Sheet'
import { useAnswer } from '../../ui/useAnswer'
import { useNeeded } from '../../ui/useNeeded'
import { nearbyKeys } from '../keys'
import type { MicroShopGoods } from '../records'
import { addAllGoods, editSettings } from './editSettings'
import { ShelfHead } from './ShelfHead'
import { ShelfRow } from './ShelfRow'
import { allGoodsSettings, type GoodsSettingsForm, goodsSettings, ONLINE_PAY_OPEN } from './settings'
import { shareGoods, shareStore } from './share'
import { ANY_SHELF_STATE, firstQuery, operationsOf, type ShelfQuery, shelfBody, shelfStates, shelfUrl } from './shelf'

const getIsInitializeGoods = async () => (await $http({ url: '/Api/PripheryStoreGoods/GetIsInitializeGoods' })).data

/**
 * The answer is turned into a number first, so a numeric text compares like the number.
 */
async function getOnlinePayment() {
  const { data } = await $http({ url: '/Api/Store/GetOnlinePayment', showMsg: false })
  return { isOpen: Number(data) === ONLINE_PAY_OPEN }
}

/**
 * If neither way is picked, nothing happens.
 */
async function shareShop() {
  const way = await pickAction('分享店铺', ['分享微信', '生成海报'])
  if (way === '分享微信') await shareStore(await getStoreInfo())
  if (way === '生成海报') open('sharePoster', { type: 'store' })
}

async function showInformation({ goodsName, goodsBaseInfo }: MicroShopGoods) {
  // Closing the sheet answers with nothing, the button with true; only the latter goes on to the
  // full page.
  const wantsPage = await askOver<true>(answer => (
    <Sheet title={goodsName} onClose={() => answer()}>
      <RichText html={goodsBaseInfo} />
      <div className="page-buttons">
        <Button onClick={() => answer(true)}>全屏查看</Button>
      </div>
    </Sheet>
  ))
  if (!wantsPage) return
  // The key holds a text, so missing information is stored as an empty one.
  nearbyKeys.goodsBaseInfo.set(goodsBaseInfo ?? '')
  open('peripheryStoreContent')
}

/** The goods of an open shop, and all that is done to them. */
export function OpenShop(page: { title: string; onBack(): void }) {
  // The store's id is read when a request body is built, not once at the first render.
  const list = useServerList<MicroShopGoods, ShelfQuery>(shelfUrl, firstQuery, {
    body: query => shelfBody(query, kept.storeId.get()),
  })
  // The notice below asks for exactly false, so a missing answer does not raise it.
  const { answer: isInitialized } = useAnswer(getIsInitializeGoods)
  const onlinePayment = useNeeded(getOnlinePayment, '未能获取本店的在线支付状态', { isOpen: false })
  // The settings last saved, or those of the goods last tapped, handed on when all goods are
  // added. Nothing drawn depends on them, so a ref will do.
  const lastSettings = useRef<GoodsSettingsForm>()

  async function edit(goods?: MicroShopGoods) {
    // Awaited before any form opens, because the form is told whether online payment is a must.
    const { isOpen } = await onlinePayment.known()
    const shop = { listed: list.totalCount ?? 0, mustPayOnline: isOpen, reload: list.reload }
    const saved = await (goods ? editSettings(goods, shop) : addAllGoods(allGoodsSettings(lastSettings.current), shop))
    // Without saved settings the earlier ones stay.
    if (saved) lastSettings.current = saved
  }

  // Any state other than "on" takes the goods off the shelf.
  async function batchState(state: number, { id }: MicroShopGoods) {
    const action = state === shelfStates.on ? 'ListingGoods' : 'DelistingGoods'
    // The request takes a list of ids, here with one entry.
    const request = { url: `/Api/PripheryStoreGoods/${action}`, data: [id] }
    await $http({ ...request, loading: 'covered' }).catch(showAnew(list.reload))
    success('操作成功')
    list.ask()
  }

  // While the information is not yet synchronised, the menu comes back after the message, so
  // another operation can be picked. Picking nothing matches no case and ends it.
  async function moreActive(goods: MicroShopGoods): Promise<unknown> {
    const settings = goodsSettings(goods)
    // Remembered at the tap, before an operation is picked, so even a menu that is closed again
    // changes what adding all goods begins with.
    lastSettings.current = settings
    switch (await pickAction(words`${goods.goodsName} ${goods.specifications}`, operationsOf(goods))) {
      case '添加':
      case '编辑':
      case '编辑并上架':
        return edit(goods)
      case '下架':
        return batchState(shelfStates.off, goods)
      case '展示信息':
        if (goods.isUpGoodsInfo) return showInformation(goods)
        longToast('当前商品展示信息暂未同步，请稍后手动刷新再试！')
        return moreActive(goods)
      case '分享微信':
        return shareGoods(goods)
      case '生成海报':
        nearbyKeys.shareData.set(settings)
        return open('sharePoster', { type: 'goods' })
    }
  }

  // Adding all is offered on the tabs for any state and for goods never on the shelf, and is
  // disabled while the count is 0 or unknown.
  return (
    <Page
      {...page}
      head={<ShelfHead list={list} />}
      foot={
        <div className="page-buttons">
          {[ANY_SHELF_STATE, shelfStates.neverOn].includes(list.query.isShelves) && (
            <Button disabled={!list.totalCount} onClick={() => edit()}>
              添加全部商品
            </Button>
          )}
          <Button color="primary" onClick={shareShop}>
            分享店铺
          </Button>
        </div>
      }
    >
      {isInitialized === false && <NoticeBar color="alert" content="商品正在同步到微店，请稍后下拉刷新" />}
      <PagedList list={list}>{goods => <ShelfRow goods={goods} onOperations={() => moreActive(goods)} />}</PagedList>
    </Page>
  )
}
