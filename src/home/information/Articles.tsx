import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/address'
import { $list, type Request } from '../../core/server'
import { lostMsg } from '../../core/tell'
import { FilterBar } from '../../ui/FilterBar'
import { buttonsFilter } from '../../ui/filters'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { SearchLine } from '../../ui/SearchLine'
import { useSideList } from '../../ui/useAnswer'
import { useServerList } from '../../ui/useServerList'
import { Byline } from './Byline'
import type { Article, ArticleCategory } from './records'

/** A family of articles. */
interface Props {
  title: string
  parentCode: string
  categoriesFrom: Pick<Request, 'url' | 'data'>
  readingPage: string
}

const first = { keyword: '', category: '', wasChosen: false }

export function Articles({ title, parentCode, categoriesFrom, readingPage }: Props) {
  const list = useServerList<Article, typeof first>('/api/Article/Search', first, {
    // "全部" is the empty text at first, and no field at all once it was chosen.
    body: ({ keyword, category, wasChosen }) => ({
      keyword,
      parentCode,
      atricleCategoryId: category || (wasChosen ? undefined : ''),
    }),
    onEmptyLaterPage: 'clear',
    emptyLaterMsg: '未查询到更多数据',
    lostMsg,
  })
  const categories = useSideList(() => $list<ArticleCategory>({ ...categoriesFrom, showMsg: false }))

  const byCategory = buttonsFilter<typeof first>({
    label: '分类',
    field: 'category',
    options: [{ value: '', label: '全部' }, ...categories.map(({ id, name }) => ({ value: id, label: name ?? '' }))],
    clears: { wasChosen: true },
  })
  return (
    <Page
      title={title}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入关键词进行搜索" onSearch={keyword => list.ask({ keyword })} />
          <FilterBar list={list} filters={[byCategory]}>
            {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 篇</span>}
          </FilterBar>
        </div>
      }
      foot={<MenuTabs of="R_ERP_1009" />}
    >
      <PagedList list={list}>
        {({ id, title, contentDescription, createTimeStr, viewCount }) => (
          <button type="button" className="card text-row" onClick={() => open(readingPage, { id })}>
            <strong>{title}</strong>
            <span className="soft">{contentDescription}</span>
            <Byline time={createTimeStr} readings={viewCount} />
          </button>
        )}
      </PagedList>
    </Page>
  )
}
