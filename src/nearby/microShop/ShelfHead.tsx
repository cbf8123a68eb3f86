/*
 * Draws the controls that change the query of the shelf's list. Tabs and sort buttons ask the list
 * directly, while the two filters go through the filter bar, whose draft may differ from the query
 * in force. Classes and types both come from one answer of the server.
 */
import { Button } from 'antd-mobile'
import { GetGoodCategory } from '../../goods/classes'
import { detailTypeOptions } from '../../goods/list/filters'
import { Tabs } from '../../ui/choices/Tabs'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import type { Asking } from '../../ui/lists/useQuery'
import { useAnswer } from '../../ui/useAnswer'
import { firstQuery, type ShelfQuery, shelfTabs, sortChange, sortEntries } from './shelf'

/**
 * The class with this value is left out of the choices.
 */
const FEED = '5'
const all = { value: '', label: '全部' }

/** Search, shelf state, order and type of the own shop's list. */
export function ShelfHead({ list }: { list: Asking<ShelfQuery> }) {
  // Until the answer is there, the class filter offers just "全部".
  const { answer: known } = useAnswer(GetGoodCategory)
  // Values become texts, since the exclusion below compares with a text and a number 5 would slip
  // through.
  const classes = (known?.goodsCategory ?? []).map(({ value, label }) => ({ value: String(value), label }))
  // Another class clears the type, which may not belong to it. The types follow the class in the
  // draft, so they fit a class that was picked but not yet asked for.
  const filters = [
    selectFilter<ShelfQuery>({
      label: '商品分类：',
      field: 'goodsType',
      options: [all, ...classes.filter(({ value }) => value !== FEED)],
      clears: { goodsCategoryCode: '' },
    }),
    selectFilter<ShelfQuery>({
      label: '商品类型：',
      field: 'goodsCategoryCode',
      options: [all, ...detailTypeOptions(known?.goodsType ?? [], list.draft.goodsType)],
    }),
  ]
  // Each sort button looks up its own arrow, so one that is not in use still shows its direction.
  return (
    <>
      <SearchLine placeholder="搜索商品名称" {...searchedBy(list, 'goodsName')} />
      <Tabs tabs={shelfTabs} value={list.query.isShelves} onChange={isShelves => list.ask({ isShelves })} />
      <FilterBar list={list} filters={filters} reset={firstQuery} resetAsks="andCloses">
        {sortEntries.map(({ label, sortName }) => (
          <Button
            key={sortName}
            size="small"
            fill="none"
            color={list.query.sortName === sortName ? 'primary' : 'default'}
            onClick={() => void list.ask(sortChange(list.query, sortName))}
          >
            {label}
            {list.query.descending.includes(sortName) ? '↓' : '↑'}
          </Button>
        ))}
      </FilterBar>
    </>
  )
}
