import { type ReactNode, useRef, useState } from 'react'
import { getUrlParam } from '../core/address'
import { kept, session } from '../core/keys'
import type { FilterLists } from '../goods/classes'
import { FilterBar } from '../goods/FilterBar'
import { type GoodsFilter, noFilter } from '../goods/filters'
import { GoodsFilterPanel } from '../goods/GoodsFilterPanel'
import { ScanButton } from '../goods/ScanButton'
import { scrollToTop } from '../ui/Page'
import { SearchLine } from '../ui/SearchLine'
import { useSubmit } from '../ui/submit'
import { useStockPlace } from './useStockPlace'

/**
 * How the lists of stock are searched: by text or scan, by class and tag, in a branch and a
 * warehouse. `load` asks for the first page; `asked` is what it, and each page after it, asks for.
 */
export function useStockSearch(load: () => Promise<void>, lists?: FilterLists) {
  /** A sale picker that ran short leaves the name of its goods. */
  const [text, setText] = useState(() => (getUrlParam('goodsName') && session.dbcbGoodsName.get()) || '')
  const [filter, setFilter] = useState<GoodsFilter>(noFilter)
  const [isFiltering, setFiltering] = useState(false)
  const place = useStockPlace()
  const { submit } = useSubmit()

  const query = (goodsName: string) => ({
    wareHouseId: place.wareHouseId,
    storeId: kept.cookieUserInfo.get()?.storeId,
    goodsName,
    goodsType: filter.goodsType,
    goodsCategoryCode: filter.detailType?.value,
    goodsClassLabel: filter.tag,
    brachStoreId: place.branchId,
  })
  /** Choices that were not confirmed change nothing. */
  const asked = useRef(query(text))

  const search = (goodsName: string) =>
    submit(async () => {
      asked.current = query(goodsName)
      setFiltering(false)
      scrollToTop()
      await load()
    })

  return {
    asked,
    place,
    /** The head of the page; `summary` stands beside the button of the filter. */
    head: (summary: ReactNode) => (
      <>
        <SearchLine placeholder="输入货品名称/条形码查找" value={text} onChange={setText} onSearch={() => search(text)}>
          <ScanButton
            onScan={scanned => {
              setText(scanned)
              search(scanned)
            }}
          />
        </SearchLine>
        <FilterBar onFilter={() => setFiltering(true)}>{summary}</FilterBar>
      </>
    ),
    panel: (
      <GoodsFilterPanel
        visible={isFiltering}
        onClose={() => setFiltering(false)}
        filter={filter}
        onChange={setFilter}
        lists={lists}
        onReset={() => {
          setText('')
          setFilter(noFilter)
          place.reset()
        }}
        onConfirm={() => search(text)}
      >
        {place.rows}
      </GoodsFilterPanel>
    ),
  }
}
