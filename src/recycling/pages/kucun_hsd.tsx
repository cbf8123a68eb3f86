/*
 * Shows a point's stock of packaging as a paged list of cards, narrowed by a typed name, a range
 * of specs and a goods type. The filters share one query of strings, and the `body` builder turns
 * it into the request, with numbers or null for the numeric fields. The goods types come from a
 * request of their own and become buttons in the filter bar. A click on a card opens the stock
 * changes of its `specUnitId`.
 */
import { open, replace } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { GoodsCard } from '../../goods/GoodsCard'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter, numberRange } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import type { RecyclingGoodsTypeRow, RecyclingStockRow } from '../records'

/** `Sepc` is the server's spelling. */
const everything = { containerTypeName: '', goodsType: '', minSepc: '', maxSepc: '' }
type Query = typeof everything

/** The number that a text begins with. */
const numberIn = (text: string) => (Number.isNaN(Number.parseFloat(text)) ? null : Number.parseFloat(text))

const spec = numberRange<Query>({
  label: '规格范围：',
  noun: '规格',
  least: 'minSepc',
  most: 'maxSepc',
  placeholders: ['最小规格', '最大规格'],
})

/** The packaging that a point holds. */
export default function PointStock() {
  const goodsTypes = useSideList(() =>
    $list<RecyclingGoodsTypeRow>({ url: '/Api/SWCommon/GetGoodsTypeEnum', lostMsg: '' }),
  )
  const list = useServerList<RecyclingStockRow, Query>('/Api/SWStock/GetStockPageList', everything, {
    ...listMessages,
    lostMsg: '数据请求失败，请稍后重试',
    // The query keeps typed text, but the request carries numbers: '12.5kg' goes out as 12.5,
    // while '' and 'abc' give NaN from `parseFloat` and go out as null.
    body: ({ containerTypeName, goodsType, minSepc, maxSepc }) => ({
      containerTypeName,
      goodsType: numberIn(goodsType),
      minSepc: numberIn(minSepc),
      maxSepc: numberIn(maxSepc),
    }),
  })
  // Built anew in each render, so the buttons follow the goods types once they have arrived.
  // `enumValue` becomes a string because the query holds strings, and `numberIn` makes it a number
  // again for the request.
  const typeFilter = buttonsFilter<Query>({
    label: '商品类型：',
    field: 'goodsType',
    options: [
      { value: '', label: '全部' },
      ...goodsTypes.map(({ enumValue, enumName }) => ({ value: String(enumValue), label: enumName })),
    ],
  })
  return (
    <Page
      title="库存"
      onBack={() => replace('index')}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入商品类型查找" {...searchedBy(list, 'containerTypeName')} />
          <FilterBar list={list} filters={[spec, typeFilter]} reset={everything}>
            {list.totalCount !== undefined && <span>共 {list.totalCount} 种</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list}>
        {row => (
          <GoodsCard
            goods={{ ...row, goodsName: row.goodsName ?? '' }}
            onClick={() => open('kucun_hsd_list', { id: row.specUnitId })}
          >
            <div className="soft">{row.containerName}</div>
            <div>
              存量: <b className="number">{row.quatity}</b>
            </div>
          </GoodsCard>
        )}
      </PagedList>
    </Page>
  )
}
