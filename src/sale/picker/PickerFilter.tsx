/*
 * Lets the clerk narrow and sort the stock of the picker. The filter is a draft in this component
 * until 确认 hands it to `loadSearchGoods`, while the sort order lives in `saleKeys.sortStorage` and
 * is mirrored here for the buttons. The panel itself is the shared one; this code supplies the
 * lists, the sort row and what its buttons do.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { useFilterLists } from '../../goods/classes'
import { noFilter } from '../../goods/list/filters'
import { FilterRow, GoodsFilterPanel } from '../../goods/list/GoodsFilterPanel'
import { saleKeys } from '../keys'
import type { Picker } from './createPicker'
import type { PickerState } from './picker'
import { defaultSort, nextSort, type SortOrder, SUITS, saleClasses, sortOrders } from './pickerRows'
import './PickerFilter.css'

interface Props {
  visible: boolean
  state: PickerState
  picker: Picker
  onClose(): void
}

/** Class, type, tag and order of the stock; all of it takes effect when it is confirmed. */
export function PickerFilter({ visible, state, picker, onClose }: Props) {
  // `state.filter` is only the starting value. Later changes to it do not reach a panel that stays
  // mounted.
  const [filter, setFilter] = useState(state.filter)
  const [sort, setSort] = useState(saleKeys.sortStorage.get() ?? defaultSort)
  const lists = useFilterLists()
  // The suit tags have nothing but their label to tell them apart. They replace the usual lists
  // when the chosen type is `SUITS`.
  const suitTags = state.suitTags.map(label => ({ value: '', label }))

  function switchGoodsSort(order: SortOrder) {
    // Stored and set together, so the buttons match what is stored. The active button shows the
    // text of its present direction, the others that of their `first`.
    const next = nextSort(sort, order)
    saleKeys.sortStorage.set(next)
    setSort(next)
  }
  // Clears the filter and the search text, but keeps the sort order.
  function resetPickerFilter() {
    setFilter(noFilter)
    picker.search('')
  }
  async function confirmPickerFilter() {
    // Only the filter is passed on. The panel closes after the load has ended, and stays open if
    // the load throws.
    await picker.loadSearchGoods(state.warehouse, { filter })
    onClose()
  }

  return (
    <GoodsFilterPanel
      visible={visible}
      onClose={onClose}
      filter={filter}
      onChange={setFilter}
      classes={saleClasses}
      lists={filter.goodsType === SUITS ? { tags: suitTags } : lists}
      onReset={resetPickerFilter}
      onConfirm={confirmPickerFilter}
    >
      <div className="picker-sort">
        <FilterRow label="商品排序">
          {sortOrders.map(order => (
            <Button
              key={order.type}
              fill={sort.type === order.type ? 'outline' : 'solid'}
              color={sort.type === order.type ? 'primary' : 'default'}
              onClick={() => switchGoodsSort(order)}
            >
              {order[sort.type === order.type ? sort.sort : order.first]}
            </Button>
          ))}
        </FilterRow>
      </div>
    </GoodsFilterPanel>
  )
}
