/*
 * Lists the suits with a search by name and a filter by tag, and leads to a suit's details or to
 * the start of a new one. `useSuits` holds the query, the rows and the loading phase; the search
 * line, the filter bar and the rows work on that one list. The phase decides what stands below the
 * rows: a retry button, an empty picture or the scroller that loads more.
 */
import { InfiniteScroll } from 'antd-mobile'
import { open, replace } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { GoodsCard } from '../../goods/GoodsCard'
import { TitleButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { RetryButton, Rows, useBackToTop } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import type { SuitRecord } from '../records'
import { partsOf, pictureOf } from '../suit'
import { type SuitQuery, useSuits } from '../useSuits'

/**
 * Filters on the same field that the details page shows as 标签名.
 */
const filters = [
  textFilter<SuitQuery>({ label: '标签名：', field: 'goodsClassLabel', noun: '标签', placeholder: '请输入标签名' }),
]

/**
 * A new suit starts at the picker of its parts, not in the editor.
 */
const addSuit = () => open('xinzengtaozhuang')

export default function Suits() {
  const list = useSuits()
  // The scroller is mounted only in the 'loaded' phase and with rows present, so it asks for
  // nothing further after a failure. From there `load` goes on, by the retry button.
  const { phase, load } = list.loading
  return (
    <Page
      title="套装管理"
      onBack={() => replace('allMenu')}
      actions={<TitleButton onClick={addSuit}>添加套装</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入套装名查找" {...searchedBy(list, 'name')} />
          <FilterBar list={list} filters={filters} reset={list.reset} />
        </div>
      }
    >
      <div ref={useBackToTop(list.query)}>
        <Rows rows={list.rows} idOf={suit => suit.id}>
          {suit => <SuitCard suit={suit} />}
        </Rows>
        {phase === 'failed' && <RetryButton onClick={load} />}
        {phase === 'loaded' && list.rows.length === 0 && <EmptyPicture />}
        {phase === 'loaded' && list.rows.length > 0 && (
          <InfiniteScroll hasMore={list.hasMore} loadMore={list.loadMore}>
            {list.hasMore ? '正在加载...' : '没有更多了'}
          </InfiniteScroll>
        )}
      </div>
    </Page>
  )
}

/**
 * The parts are told by name in one clipped line, joined by commas. The card passes on just the
 * id, and the details page fetches the suit again.
 */
const SuitCard = ({ suit }: { suit: SuitRecord }) => (
  <GoodsCard
    goods={{ goodsName: suit.name, minImgUrl: pictureOf(suit.maxImgUrl) }}
    onClick={() => open('suitDetails', { id: suit.id })}
  >
    <div className="soft clip">
      明细：
      {partsOf(suit)
        .map(part => part.goodsName)
        .join()}
    </div>
    <div>
      零售：<span className="price">{toThousands(suit.price)}</span>
    </div>
    <div className="soft number">
      会员：{toThousands(suit.memberPrice)} 批发：{toThousands(suit.tradePrice)}
    </div>
  </GoodsCard>
)
