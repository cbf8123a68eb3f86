/*
 * Draws a map at a fixed position beneath a search line and a filter bar, with a button that opens
 * a sheet. The filter bar works on a local query object, and the search line is not tied to it.
 */
import { Button } from 'antd-mobile'
import { FilterBar } from '../../ui/lists/FilterBar'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useQuery } from '../../ui/lists/useQuery'
import { askOver } from '../../ui/overlay'
import { Page } from '../../ui/Page'
import { AreaMap } from '../../ui/PlaceMap'
import { Sheet } from '../../ui/Sheet'
import type { InputQuery } from '../search/forms'
import { pesticideFilters, unfiltered } from '../search/pesticideFilters'

/**
 * The choices are fixed, so the filters are built once when the module loads. Splitting at blanks
 * keeps a name with a slash whole: "杀虫剂/杀螨剂" is one choice, and the reverse order is another.
 */
const filters = pesticideFilters(
  '杀菌剂 除草剂 杀虫剂 杀螨剂 杀线虫剂 杀虫剂/杀螨剂 杀螨剂/杀虫剂 杀菌剂/杀虫剂 杀虫剂/杀线虫剂 杀螨剂/杀菌剂'.split(
    ' ',
  ),
  '悬浮剂 水剂 可湿性粉剂 乳油 水分散粒剂 原药 水乳剂 颗粒剂 可溶粉剂 悬浮种衣剂 微囊悬浮剂 微乳剂'.split(' '),
)

const showStores = () =>
  askOver(close => (
    <Sheet title="商家列表" onClose={() => close()}>
      内容
    </Sheet>
  ))

/** A map for finding stores. No service answers its search yet, so nothing is put in force and no page leads here. */
export default function StoreMap() {
  const asking = useQuery<InputQuery>({ search: '' }, () => false)
  return (
    <Page
      title="找农资店"
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入搜索关键词" />
          <FilterBar list={asking} filters={filters} reset={unfiltered} />
        </div>
      }
      foot={
        <div className="page-buttons">
          <Button onClick={() => void showStores()}>查看当前区域商家列表</Button>
        </div>
      }
    >
      <AreaMap position={{ longitude: 116.40769, latitude: 39.89945 }} zoom={12} />
    </Page>
  )
}
