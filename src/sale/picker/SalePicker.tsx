import { Button } from 'antd-mobile'
import { useEffect } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { menuEntry } from '../../account/menu'
import { listedRows } from '../../cart/offer'
import { PickerFilter, useSortFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { usePicker } from '../../cart/usePicker'
import { WarehouseBar } from '../../cart/WarehouseBar'
import { back, getUrlParam, open, placeInHistory, replace } from '../../core/address'
import { useFilterLists } from '../../goods/classes'
import type { GoodsFilter } from '../../goods/list/filters'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { HeldList } from '../../ui/HeldList'
import { uiKeys } from '../../ui/keys'
import { useLoading } from '../../ui/useLoading'
import { openPayment, saleKeys } from '../keys'
import { forgetSaleNotes, quitSale } from '../leaving'
import { BackToPayment } from '../payment/BackToPayment'
import type { SaleProfile } from '../profile'
import { lineFacts } from './cart'
import { createPicker } from './createPicker'
import { PickerTour } from './PickerTour'
import { defaultSort, SUITS } from './pickerRows'
import { StockRow } from './StockRow'

/** The first screen of a counter sale: the stock of one warehouse, and the cart that is filled from it. */
export function SalePicker({ profile }: { profile: SaleProfile }) {
  if (uiKeys.isGuide.get()) return <PickerTour profile={profile} />
  const unsettled = openPayment().get()?.sale
  return unsettled ? <BackToPayment sale={unsettled} /> : <StockPicker profile={profile} />
}

function StockPicker({ profile }: { profile: SaleProfile }) {
  useEffect(() => {
    if (getUrlParam('type') !== 'popup') saleKeys.saleStart.set(placeInHistory())
  }, [])
  const picker = usePicker(redraw => createPicker(profile, redraw))
  const loading = useLoading(picker.begin)
  const lists = useFilterLists()
  const sortFilter = useSortFilter(profile.picker.sorting.orders, picker.sort, defaultSort(profile.picker.sorting))
  const state = picker.state()
  const { cart, text, filter, warehouse } = state
  const purchasePage = menuEntry('R_ERP_1004001')?.approute
  const counts = new Map(cart.map(line => [line.id, line.selectCount]))

  function filters(draft: GoodsFilter) {
    const suitTags = { tags: state.suitTags.map(label => ({ value: '', label })) }
    return [...goodsFilters(draft, draft.goodsType === SUITS ? suitTags : lists, profile.picker.classes), sortFilter]
  }

  async function leavePicker(go: () => void) {
    if (profile.sellsPrescriptions) forgetSaleNotes()
    if (await quitSale(profile, cart.length)) go()
  }

  return (
    <PickerPage
      title={`${profile.name}开单`}
      onBack={() => (getUrlParam('type') === 'popup' ? back() : leavePicker(() => back()))}
      actions={
        purchasePage && (
          <Button size="small" fill="none" color="primary" onClick={() => leavePicker(() => open(purchasePage))}>
            进货
          </Button>
        )
      }
      head={
        <PickerSearch
          placeholder={filter.goodsType === SUITS ? '输入套装名称查找' : undefined}
          value={text}
          onChange={picker.search}
          onScan={picker.scan}
        >
          <PickerFilter
            inForce={filter}
            filters={filters}
            onConfirm={chosen => picker.loadSearchGoods(warehouse, { filter: chosen })}
            onReset={picker.resetPickerFilter}
          >
            <WarehouseBar warehouse={warehouse} onChange={picker.changeWarehouse} />
          </PickerFilter>
        </PickerSearch>
      }
      cart={{
        lines: cart,
        read: line => lineFacts(line, profile),
        edit: picker.edit,
        del: picker.del,
        clear: picker.confirmClearCart,
        next: picker.proceedWithPickedGoods,
      }}
      foot={<MenuTabs of="R_ERP_1005" go={page => leavePicker(() => replace(page))} />}
    >
      <HeldList
        idOf={row => row.id}
        rows={listedRows(state)}
        question={[text, filter, warehouse?.id, state.sort]}
        loading={loading}
      >
        {row => <StockRow profile={profile} row={row} count={counts.get(row.id)} picker={picker} />}
      </HeldList>
    </PickerPage>
  )
}
