/*
 * Edits a draft of the stock picker's filter beside the sort order. The draft lives in this
 * component and reaches the picker on confirming, while the order goes to storage with the click
 * on its button. Suits have their own tags, so the lists of the panel change with the chosen goods
 * type.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { kept } from '../core/keys'
import { useFilterLists } from '../goods/classes'
import { noFilter } from '../goods/filters'
import { FilterRow, GoodsFilterPanel } from '../goods/GoodsFilterPanel'
import { type PickerState, WINDOW } from './picker'
import { BY_STOCK, defaultSort, nextSort, SUITS, saleClasses } from './pickerRows'
import type { Picker } from './usePicker'

interface Props {
  visible: boolean
  state: PickerState
  picker: Picker
  onClose(): void
}

/** Class, type, tag and order of the stock; all of it takes effect when it is confirmed. */
export function PickerFilter({ visible, state, picker, onClose }: Props) {
  const [filter, setFilter] = useState(state.filter)
  // Without a stored order the default one applies.
  const [sort, setSort] = useState(kept.sortStorage.get() ?? defaultSort)
  const lists = useFilterLists()
  const suitTags = state.suitTags.map(label => ({ value: '', label }))

  function switchGoodsSort(type: string) {
    const next = nextSort(sort, type)
    // `picker.load` below is handed the filter but not the order, which is kept here instead.
    kept.sortStorage.set(next)
    setSort(next)
  }
  // A button shows its `up` text while its type is the active one and sorted up; otherwise it
  // shows `down`.
  const sortButton = (type: string, up: string, down: string) => (
    <Button
      size="small"
      color={sort.type === type ? 'primary' : 'default'}
      fill="outline"
      onClick={() => switchGoodsSort(type)}
    >
      {sort.type === type && sort.sort === 'up' ? up : down}
    </Button>
  )

  return (
    <GoodsFilterPanel
      visible={visible}
      onClose={onClose}
      filter={filter}
      onChange={setFilter}
      classes={saleClasses}
      lists={filter.goodsType === SUITS ? { tags: suitTags } : lists}
      onReset={() => {
        // Resetting leaves the sort order as it is.
        setFilter(noFilter)
        picker.search('')
      }}
      onConfirm={async () => {
        // The panel stays open until the load has ended, and a load that throws leaves it open.
        await picker.load(state.warehouse, { filter, limit: WINDOW })
        onClose()
      }}
    >
      <div className="picker-sort">
        <FilterRow label="商品排序">
          {sortButton(defaultSort.type, '默认倒序', '默认顺序')}
          {sortButton(BY_STOCK, '库存从多到少', '库存从少到多')}
        </FilterRow>
      </div>
    </GoodsFilterPanel>
  )
}
