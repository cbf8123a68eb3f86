/*
 * Lists the articles of one family, with a keyword search and a category filter. The search line
 * and `CategoryBar` act on the same `list`, whose query is turned into a request by `body`, so
 * keyword and category apply together. What tells one family from another comes in through the
 * props, and a tap on a card opens the family's own reading page.
 */
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/navigation/address'
import { $list, type Request } from '../../core/servers/server'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { FilterPanel } from '../../ui/lists/FilterPanel'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, pulledAsShown, type ServerList, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { Byline } from './Byline'
import type { Article, ArticleCategory } from './records'

/** A family of articles. */
interface Props {
  title: string
  /**
   * Sent with every search, so keyword and category only narrow the choice within this family.
   */
  parentCode: string
  categoriesFrom: Pick<Request, 'url' | 'data'>
  /**
   * Opened with the article's `id` as a parameter, so that page has to read it from its address.
   */
  readingPage: string
}

/**
 * Also gives the query its type. `wasChosen` is needed because `category` is the same empty text
 * before any choice and after a tap on "全部".
 */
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
    ...listMessages,
  })
  // Asked for apart from the articles, so the list does not wait for the categories.
  const categories = useSideList(() => $list<ArticleCategory>({ ...categoriesFrom, showMsg: false }))

  return (
    <Page
      title={title}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入关键词进行搜索" {...searchedBy(list, 'keyword')} />
          <CategoryBar list={list} categories={categories} />
        </div>
      }
      foot={<MenuTabs of="R_ERP_1009" />}
    >
      <PagedList list={pulledAsShown(list)}>
        {({ id, title, contentDescription, createTimeStr, viewCount }) => (
          <button type="button" className="card lines" onClick={() => open(readingPage, { id })}>
            <strong>{title}</strong>
            <span className="soft">{contentDescription}</span>
            <Byline time={createTimeStr} readings={viewCount} />
          </button>
        )}
      </PagedList>
    </Page>
  )
}

/** There is nothing else to choose, so a tap on a category loads it at once. */
function CategoryBar({ list, categories }: { list: ServerList<Article, typeof first>; categories: ArticleCategory[] }) {
  const [isOpen, setOpen] = useState(false)
  // "全部" is left out here and added for the buttons alone; with the empty category `inForce`
  // therefore finds no match and names no filter.
  const options = categories.map(({ id, name }) => ({ value: id, label: name ?? '' }))
  const current = list.query.category
  return (
    <FilterPanel
      found={list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 篇</span>}
      inForce={options.filter(({ value }) => value === current).map(({ label }) => label)}
      isOpen={isOpen}
      onOpen={() => setOpen(true)}
      onClose={() => setOpen(false)}
    >
      <ChoiceButtons
        hearsAgain
        options={[{ value: '', label: '全部' }, ...options]}
        value={current}
        onChange={category => {
          setOpen(false)
          // Once set, `wasChosen` is not taken back by later choices here; the keyword is not
          // passed, since this tap does not change it.
          list.ask({ category, wasChosen: true })
        }}
      />
    </FilterPanel>
  )
}
