import { open, replace } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { GoodsCard } from '../../goods/GoodsCard'
import { NumberInput } from '../../ui/forms/NumberInput'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter, type Filter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { listOptions } from '../lists'
import type { RecyclingGoodsTypeRow, RecyclingStockRow } from '../records'
import './kucun_hsd.css'

/** `Sepc` is the server's spelling. */
const everything = { containerTypeName: '', goodsType: '', minSepc: '', maxSepc: '' }
type Query = typeof everything

/** The number that a text begins with. */
const numberIn = (text: string) => (Number.isNaN(Number.parseFloat(text)) ? null : Number.parseFloat(text))

const specFilter: Filter<Query> = {
  label: '规格范围：',
  wide: true,
  control: (draft, choose) => (
    <div className="spec-range">
      <NumberInput placeholder="最小规格" value={draft.minSepc} onChange={minSepc => choose({ minSepc })} />
      -
      <NumberInput placeholder="最大规格" value={draft.maxSepc} onChange={maxSepc => choose({ maxSepc })} />
    </div>
  ),
  inForce({ minSepc, maxSepc }) {
    const bounds = [minSepc, maxSepc].map(numberIn)
    return bounds.some(bound => bound !== null)
      ? `规格：${bounds.map(bound => bound ?? '不限').join(' - ')}`
      : undefined
  },
}

/** The packaging that a point holds. */
export default function PointStock() {
  const goodsTypes = useSideList(() =>
    $list<RecyclingGoodsTypeRow>({ url: '/Api/SWCommon/GetGoodsTypeEnum', lostMsg: '' }),
  )
  const list = useServerList<RecyclingStockRow, Query>('/Api/SWStock/GetStockPageList', everything, {
    ...listOptions,
    lostMsg: '数据请求失败，请稍后重试',
    body: ({ containerTypeName, goodsType, minSepc, maxSepc }) => ({
      containerTypeName,
      goodsType: numberIn(goodsType),
      minSepc: numberIn(minSepc),
      maxSepc: numberIn(maxSepc),
    }),
  })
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
          <FilterBar list={list} filters={[specFilter, typeFilter]} reset={everything}>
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
