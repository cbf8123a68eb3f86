/*
 * Shows the goods catalogue beside the purchase cart and wires both to one picker, which holds the
 * rows, the cart, the search text, the filter and the sort. User actions go to the picker; it
 * replaces its state and asks for a redraw, and the page then reads picker.state() again. The same
 * screen serves a new purchase and an order that is added to, told apart by the URL parameter
 * "type".
 */
import { MenuTabs } from '../../account/MenuTabs'
import { cartLabels } from '../../cart/Cart'
import { listedRows } from '../../cart/offer'
import { PickerFilter, useSortFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { usePicker } from '../../cart/usePicker'
import { getUrlParam } from '../../core/navigation/address'
import { useFilterLists } from '../../goods/classes'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { TitleButton } from '../../ui/buttons'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { HeldList } from '../../ui/lists/HeldList'
import { useLoading } from '../../ui/useLoading'
import { boughtLines, lineFacts } from '../cart'
import { purchaseFlow, purchaseKeys } from '../keys'
import { CatalogueRow } from '../picker/CatalogueRow'
import { defaultSort, sortOrders } from '../picker/catalogue'
import { createPurchasePicker } from '../picker/createPurchasePicker'
import { PickerTour } from '../picker/PickerTour'

const title = '进货-选择货品'

export default function PurchaseGoods() {
  if (uiKeys.isGuide.get()) return <PickerTour title={title} />
  // Opened by an order, it ends with that.
  if (getUrlParam('type') !== 'popup') return <PurchasePicker />
  return (
    <InFlow flow={purchaseFlow}>
      <PurchasePicker />
    </InFlow>
  )
}

/** The first screen of a purchase: the whole catalogue, and the cart that is filled from it. */
function PurchasePicker() {
  const picker = usePicker(createPurchasePicker)
  // begin waits for the catalogue and for created goods to enter the cart, but not for the search
  // of a handed-over scan, so the clerk's answer to that does not hold it up.
  const loading = useLoading(picker.begin)
  const lists = useFilterLists()
  // loadGoodslist takes the order from this same key and falls back on the same default, not on an
  // argument. Changing the key or the default here alone would make the filter show another order
  // than the rows have.
  const sortFilter = useSortFilter(sortOrders, purchaseKeys.purchaseSortStorage, defaultSort)
  const state = picker.state()
  const { cart, text, filter, sort } = state
  // These are closures that never use "this", so they can be taken off the picker and passed on
  // unbound.
  const { edit, del, clear, next } = picker
  // From goods id to bought number, so that a row needs no search through the cart. A line with id
  // "a" and number 3 gives row "a" the count 3; a row without a line gets undefined.
  const counts = new Map(boughtLines(cart).map(line => [line.id, line.number]))

  return (
    <PickerPage
      title={title}
      onBack={() => picker.leaveFor('index')}
      actions={<TitleButton onClick={picker.createGoods}>新增商品</TitleButton>}
      head={
        <PickerSearch value={text} onChange={picker.search} loading={loading} onScan={picker.scan}>
          <PickerFilter
            inForce={filter}
            filters={draft => [...goodsFilters(draft, lists), sortFilter]}
            onConfirm={picker.loadGoodslist}
            onReset={() => picker.search('')}
          />
        </PickerSearch>
      }
      cart={{ lines: cart, labels: cartLabels, read: lineFacts, edit, del, clear, next }}
      foot={<MenuTabs of="R_ERP_1004" go={picker.leaveFor} />}
    >
      <HeldList idOf={row => row.id} rows={listedRows(state)} question={[text, filter, sort]} loading={loading}>
        {row => <CatalogueRow row={row} count={counts.get(row.id)} picker={picker} />}
      </HeldList>
    </PickerPage>
  )
}
