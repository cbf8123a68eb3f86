/*
 * Draws the page where a clerk picks goods from one warehouse's stock. Each render reads a
 * snapshot of the picker's state, lays it out as search, filter, rows and cart, and hands what the
 * clerk does back to the picker's methods. The page keeps no copy of the cart, so a change shows
 * only once the picker's state has changed and the page is drawn again. The purchase button and
 * the menu tabs go through `leave`, while the way back goes through `onBack`.
 */
import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { menuEntry } from '../../account/menu'
import { listedRows } from '../../cart/offer'
import { PickerFilter, useSortFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { WarehouseBar } from '../../cart/WarehouseBar'
import { open, replace } from '../../core/navigation/address'
import { useFilterLists } from '../../goods/classes'
import type { GoodsFilter } from '../../goods/list/filters'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { HeldList } from '../../ui/lists/HeldList'
import { useLoading } from '../../ui/useLoading'
import { useNewDay } from '../../ui/useNewDay'
import { useWayBack } from '../../ui/useWayBack'
import type { SaleProfile } from '../profile'
import { lineFacts } from './cart'
import type { Picker } from './createSalePicker'
import { defaultSort, SUITS } from './pickerRows'
import { StockRow } from './StockRow'

interface Props {
  title: string
  profile: SaleProfile
  /**
   * Packing is left out of what the page demands, so a picker that cannot pack still fits.
   * `StockRow` takes that method as optional and draws no pack button without it.
   */
  picker: Omit<Picker, 'manuTransferGoods'>
  /** The class of suits is narrowed by the suits' own tags. */
  listsSuitTags?: boolean
  /** Stands beside the title, before the way to the purchase. */
  action?: ReactNode
  /** Stands above the search. */
  head?: ReactNode
  /** Asks before the cart is given up. */
  onBack(): unknown
  /** Clears the way to a neighbouring page, and goes there when it is free. */
  leave(go: () => void): void
}

/** The stock of one warehouse, and the cart that a picker fills from it. */
export function StockPage({ title, profile, picker, listsSuitTags, action, head, onBack, leave }: Props) {
  const loading = useLoading(picker.begin)
  // The first sale of the morning would have the prices and the stock of the evening.
  useNewDay(() => void picker.loadSearchGoods())
  const lists = useFilterLists()
  const sortFilter = useSortFilter(profile.picker.sorting.orders, picker.sort, defaultSort(profile.picker.sorting))
  // The state lives in the picker, not in React. These values hold for this render alone, so
  // handlers should call the picker rather than work out a new cart from them.
  const state = picker.state()
  const { cart, text, filter, warehouse } = state
  // Without such a menu entry there is no address, and the purchase button is not drawn.
  const purchasePage = menuEntry('R_ERP_1004001')?.approute
  // Gives each row its count without a search through the cart. A goods that is not in the cart
  // yields undefined, not 0.
  const counts = new Map(cart.map(line => [line.id, line.selectCount]))

  // Handed over as a function because what is offered depends on the draft, not on the filter in
  // force: choosing suits in the draft can swap the tags before anything is confirmed.
  function filters(draft: GoodsFilter) {
    const suitTags = { tags: state.suitTags.map(label => ({ value: '', label })) }
    const offered = listsSuitTags && draft.goodsType === SUITS ? suitTags : lists
    return [...goodsFilters(draft, offered, profile.picker.classes), sortFilter]
  }

  // `useWayBack` is a hook called inside this markup, so no early return may be put before it.
  return (
    <PickerPage
      title={title}
      onBack={useWayBack(onBack, !profile.beginsWithBuyer)}
      actions={
        <>
          {action}
          {purchasePage && (
            <Button size="small" fill="none" color="primary" onClick={() => leave(() => open(purchasePage))}>
              进货
            </Button>
          )}
        </>
      }
      head={
        <>
          {head}
          <PickerSearch
            placeholder={filter.goodsType === SUITS ? '输入套装名称查找' : undefined}
            value={text}
            onChange={picker.search}
            loading={loading}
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
        </>
      }
      cart={{
        lines: cart,
        // The cart shows the same price that the rows show first: with a `listPrice` of
        // `retailPrice`, a line is shown at its own `retailPrice`.
        read: line => lineFacts(line, profile.picker.listPrice),
        edit: picker.edit,
        del: picker.del,
        clear: picker.confirmClearCart,
        next: picker.proceedWithPickedGoods,
      }}
      foot={<MenuTabs of="R_ERP_1005" go={page => leave(() => replace(page))} />}
    >
      <HeldList
        idOf={row => row.id}
        rows={listedRows(state)}
        question={[text, filter, warehouse?.id, state.sort, state.crop?.id]}
        loading={loading}
      >
        {row => <StockRow profile={profile} row={row} count={counts.get(row.id)} picker={picker} />}
      </HeldList>
    </PickerPage>
  )
}
