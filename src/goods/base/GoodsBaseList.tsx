/*
 * Searches the goods base by name and class, and lets the user take over a hit or look at its
 * details. The search lives in `searchKey` as well as in the list: it is read at the first render,
 * written with each request and removed on leaving. Both ways out of a hit pass through
 * `baseRecordFor`, which evens out the unknown texts.
 */
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import type { Entry } from '../../core/storage/keyForms'
import { lostMsg } from '../../core/tell'
import { textFilter } from '../../ui/lists/filters'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { allGoods, type GoodsQuery, goodsClasses, PESTICIDE } from '../list/filters'
import { GoodsSearchHead } from '../list/GoodsSearchHead'
import { classFilter } from '../list/goodsFilters'
import type { GoodsBaseRecord, GoodsBaseSearch } from '../records'
import { noteSearchedScan } from '../scan/traceCode'
import { baseRecordFor, shownText } from './baseRecord'

interface Props {
  title: string
  placeholder?: string
  /** Where the form leaves what it looks for, and where the search is found again on the way back from a detail. */
  searchKey: Entry<GoodsBaseSearch>
  /**
   * Called with 0 as long as the list has no total.
   */
  countText(count: number): string
  /**
   * Gets the record as the server sent it, with its unknown texts unchanged.
   */
  specText(record: GoodsBaseRecord): string | null | undefined
  /**
   * Gets a record whose unknown name, maker and specification are empty text.
   */
  onChoose(record: GoodsBaseRecord): void
  details: { key: Entry<GoodsBaseRecord>; page: string }
}

/** Goods of the goods base, one of which a goods form takes over. */
export function GoodsBaseList({ title, placeholder, searchKey, countText, specText, onChoose, details }: Props) {
  // The getter itself is passed, so the storage is read for the first render and later writes
  // don't change the starting search.
  const [wanted] = useState(searchKey.get)
  // Without a stored search the name is empty and the class is pesticides. The class is turned
  // into text because it may be stored as a number.
  const first = { ...allGoods, goodsName: wanted?.goodsName ?? '', goodsType: String(wanted?.goodsType ?? PESTICIDE) }
  const list = useServerList<GoodsBaseRecord, GoodsQuery>('/api/GoodsBase/GoodsSearch', first, {
    pageSize: 'all',
    keepsRows: true,
    showMsg: 'alert',
    lostMsg,
    // An empty name is refused; `isWaiting` below applies the same condition to the draft.
    accepts: ({ goodsName }) => goodsName !== '',
    body({ goodsName, goodsType }) {
      // Noted while the request is built, so the stored search is the one last sent and not a
      // draft.
      searchKey.set({ goodsName, goodsType })
      return { goodsCodeType: goodsType, barCode: '', goodName: goodsName, registerID: '' }
    },
  })

  // Here the unknown becomes 无, for reading; a chosen record gets empty text instead, so that 无
  // doesn't end up in a form.
  function showDetails(record: GoodsBaseRecord) {
    details.key.set(baseRecordFor(record, '无'))
    open(details.page)
  }

  // Only this way out forgets the search; opening the details keeps it for the return.
  function leave() {
    searchKey.remove()
    back()
  }

  return (
    <Page
      title={title}
      onBack={leave}
      head={
        <GoodsSearchHead<GoodsQuery>
          list={list}
          placeholder={placeholder}
          filters={[textFilter({ label: '商品名称', field: 'goodsName', noun: '名称' }), classFilter(goodsClasses)]}
          isWaiting={!list.draft.goodsName}
          onScan={noteSearchedScan}
        >
          <span className="soft">{countText(list.totalCount ?? 0)}</span>
        </GoodsSearchHead>
      }
    >
      <PagedList list={list} hint="请输入名称或扫码后搜索">
        {match => (
          <HitCard onChoose={() => onChoose(baseRecordFor(match, ''))} onDetails={() => showDetails(match)}>
            <b>{shownText(match.goodName, '商标名：')}</b>
            <div className="soft">{specText(match)}</div>
            <div className="soft">{shownText(match.manufacturerName, '生产商：')}</div>
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}
