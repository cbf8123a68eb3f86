import { FilterBar, type FilterBarProps } from '../../ui/lists/FilterBar'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import type { Asking } from '../../ui/lists/useQuery'
import { ScanButton } from '../scan/ScanButton'
import type { GoodsQuery } from './filters'

interface Props<Query> extends FilterBarProps<Query> {
  placeholder?: string
  /** Hears of a scan, which is searched for like a typed text. */
  onScan?(text: string): void
}

/** The head of the pages that search goods by text, by scan and by a filter panel. */
export function GoodsSearchHead<Query extends GoodsQuery>({
  placeholder = '输入货品名称/条形码查找',
  onScan,
  ...bar
}: Props<Query>) {
  const list: Asking<GoodsQuery> = bar.list
  return (
    <div className="search-head">
      <SearchLine placeholder={placeholder} {...searchedBy(list, 'goodsName')}>
        <ScanButton
          onScan={goodsName => {
            list.ask({ goodsName })
            onScan?.(goodsName)
          }}
        />
      </SearchLine>
      <FilterBar {...bar} />
    </div>
  )
}
