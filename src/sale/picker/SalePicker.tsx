import { Badge, Button, InfiniteScroll, Popup } from 'antd-mobile'
import { FilterOutline, ScanningOutline } from 'antd-mobile-icons'
import { useEffect, useRef, useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { menuEntry } from '../../account/menu'
import { back, getUrlParam, open, replace } from '../../core/address'
import { scan, useHostCallback } from '../../core/host'
import { toast } from '../../core/tell'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { SearchLine } from '../../ui/SearchLine'
import { useEscape } from '../../ui/useKeys'
import { useLoading } from '../../ui/useLoading'
import { useWide } from '../../ui/useWide'
import { forgetSaleNotes, quitOrders } from '../leaving'
import type { SaleProfile } from '../profile'
import { CartBar, PickerCart } from './PickerCart'
import { PickerFilter } from './PickerFilter'
import { visibleRows } from './picker'
import { SUITS } from './pickerRows'
import { StockRow } from './StockRow'
import { usePicker } from './usePicker'
import { WarehouseBar } from './WarehouseBar'
import './SalePicker.css'

/** The first screen of a counter sale: the stock of one warehouse, and the cart that is filled from it. */
export function SalePicker({ profile }: { profile: SaleProfile }) {
  const [picker, state] = usePicker(profile)
  const { phase, load } = useLoading(picker.begin)
  const [opened, setOpened] = useState<'cart' | 'filter'>()
  const goods = useRef<HTMLDivElement>(null)
  const isWide = useWide()
  const { cart, text } = state
  const { visible, hasMore } = visibleRows(state)
  const purchasePage = menuEntry('R_ERP_1004001')?.approute
  const counts = new Map(cart.map(line => [line.id, line.selectCount]))

  useEffect(() => {
    goods.current?.scrollTo(0, 0)
  }, [text, state.filter, state.warehouse])
  const isCartOpen = opened === 'cart' && !isWide
  useEscape(() => setOpened(undefined), isCartOpen)
  const isEmpty = cart.length === 0
  useEffect(() => {
    if (isEmpty) setOpened(now => (now === 'cart' ? undefined : now))
  }, [isEmpty])
  useHostCallback('getcode', (code, scanned) => void picker.scan(code, scanned))

  async function leaveRetailCart(go: () => void) {
    forgetSaleNotes()
    if (await quitOrders(cart.length)) go()
  }

  const cartBar = <CartBar {...{ cart, profile, picker }} onOpen={isWide ? undefined : toggleSaleCartPopup} />

  function toggleSaleCartPopup() {
    if (isEmpty) return toast('没有添加任何商品')
    setOpened(opened === 'cart' ? undefined : 'cart')
  }

  return (
    <Page
      title={profile.title}
      onBack={() => (getUrlParam('type') === 'popup' ? back() : leaveRetailCart(() => back()))}
      actions={
        purchasePage && (
          <Button size="small" fill="none" color="primary" onClick={() => leaveRetailCart(() => open(purchasePage))}>
            进货
          </Button>
        )
      }
      head={
        <div className="search-head">
          <SearchLine
            placeholder={state.filter.goodsType === SUITS ? '输入套装名称查找' : '输入货品名称/条形码查找'}
            value={text}
            onChange={picker.search}
          >
            <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
              <ScanningOutline />
            </button>
            <button type="button" className="icon-button" aria-label="筛选" onClick={() => setOpened('filter')}>
              <Badge content={Object.values(state.filter).some(Boolean) ? Badge.dot : null}>
                <FilterOutline />
              </Badge>
            </button>
          </SearchLine>
          <WarehouseBar warehouse={state.warehouse} onChange={picker.changeWarehouse} />
        </div>
      }
      foot={
        <>
          {!isWide && cartBar}
          <MenuTabs of="R_ERP_1005" go={page => leaveRetailCart(() => replace(page))} />
        </>
      }
    >
      <div className="sale-picker">
        <div className="picker-goods" ref={goods}>
          <ul>
            {visible.map(row => (
              <StockRow key={row.id} row={row} count={counts.get(row.id)} picker={picker} />
            ))}
          </ul>
          {hasMore && <InfiniteScroll hasMore loadMore={picker.more} />}
          {visible.length === 0 && (state.warehouse || phase === 'loaded') && <EmptyPicture />}
          {phase === 'failed' && <Button onClick={load}>加载失败，点击重试</Button>}
        </div>
        {isWide && (
          <aside className="card">
            <PickerCart {...{ cart, profile, picker }} />
            {cartBar}
          </aside>
        )}
      </div>
      <Popup visible={isCartOpen} onMaskClick={() => setOpened(undefined)}>
        <PickerCart {...{ cart, profile, picker }} />
        {cartBar}
      </Popup>
      <PickerFilter visible={opened === 'filter'} state={state} picker={picker} onClose={() => setOpened(undefined)} />
    </Page>
  )
}
