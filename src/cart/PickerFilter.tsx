import { Button } from 'antd-mobile'
import { type ReactNode, useReducer } from 'react'
import { type GoodsFilter, noFilter } from '../goods/list/filters'
import { FilterBar } from '../ui/lists/FilterBar'
import type { Filter } from '../ui/lists/filters'
import { useQuery } from '../ui/lists/useQuery'
import { nextSort, type SortChoice, type SortOrder } from './sort'
import './PickerFilter.css'

interface Props {
  /** What the rows on screen were loaded with: a filter whose load failed is not in force. */
  inForce: GoodsFilter
  /** The rows of the panel, which depend on what is chosen in it so far. */
  filters(draft: GoodsFilter): Filter<GoodsFilter>[]
  onConfirm(filter: GoodsFilter): void
  /** "重 置" empties the picker's search too. */
  onReset?(): void
  /** Stands first in the bar: the warehouse. */
  children?: ReactNode
}

/** The filter of a picker, whose search text and rows the picker holds itself. */
export function PickerFilter({ inForce, filters, onConfirm, onReset, children }: Props) {
  const asking = useQuery(inForce, onConfirm)
  function choose(change: Partial<GoodsFilter>) {
    if (change === noFilter) onReset?.()
    asking.choose(change)
  }
  return (
    <FilterBar list={{ ...asking, query: inForce, choose }} filters={filters(asking.draft)} reset={noFilter}>
      {children}
    </FilterBar>
  )
}

/** The row of the panel that chooses an order. It is stored at each tap, and applies from the next load on. */
export function useSortFilter(
  orders: SortOrder[],
  stored: { get(): SortChoice | null | undefined; set(sort: SortChoice): void },
  defaultSort: SortChoice,
): Filter<GoodsFilter> {
  const [, redraw] = useReducer((drawn: number) => drawn + 1, 0)
  const sort = stored.get() ?? defaultSort
  function switchGoodsSort(order: SortOrder) {
    stored.set(nextSort(sort, order))
    redraw()
  }
  return {
    label: '商品排序',
    wide: true,
    // An order leaves nothing out.
    inForce: () => undefined,
    control: () => (
      <div className="picker-sort">
        {orders.map(order => {
          const isChosen = sort.type === order.type
          return (
            <Button
              key={order.type}
              fill={isChosen ? 'outline' : 'solid'}
              color={isChosen ? 'primary' : 'default'}
              onClick={() => switchGoodsSort(order)}
            >
              {order[isChosen ? sort.sort : order.first]}
            </Button>
          )
        })}
      </div>
    ),
  }
}
