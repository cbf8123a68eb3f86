/*
 * Lists what a search has found, a page at a time, for the kind given in the address. The entry
 * for that kind supplies the path of the service, the title, the way a row is read and the event
 * for opening it, so one page serves all kinds. The form from the address becomes the first query;
 * the search line and, for pesticides, the filters work on the same list afterwards. Opening a row
 * passes its id and kind to the detail page.
 */
import type { ReactNode } from 'react'
import { getUrlParam, open } from '../../core/navigation/address'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { type ServerList, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { keywordSearch } from '../keywordSearch'
import { getCategories, getFormulations, report, searchPages } from '../queryService'
import { readRecord } from '../recordArgument'
import type { InputSummary, QueryHit } from '../records'
import { firstQuery, type InputQuery, type SearchForm, searches, searchText } from '../search/forms'
import { pesticideFilters, unfiltered } from '../search/pesticideFilters'
import '../inputs.css'

type Hit = QueryHit<InputSummary>

/**
 * Used as the maker of the request body: it reports the query on the way and must return it, or
 * the request would go out without its conditions.
 */
function reported(query: InputQuery) {
  report('e_btn_query_PesticideContent', {
    RegistrationStartTime: query.starttime,
    RegistrationEndTime: query.endtime,
    PesticideCategory: query.pesticide_category,
    Formulation: query.formulation,
    Keyword: query.search,
  })
  return query
}

/** What the search has found, of one kind. */
export default function InputList() {
  // A missing type converts to 0 and so means the first search; text that is no number, or a place
  // beyond the end, finds nothing and falls back to the first as well.
  const { kind, name, row, opened } = searches[Number(getUrlParam('type'))] ?? searches[0]
  const form = readRecord<SearchForm>(getUrlParam('parms'))
  // The body comes after the spread, so it replaces one that the paging settings might bring
  // along.
  const list = useServerList<Hit, InputQuery>(`/search_${kind}`, firstQuery(form), {
    ...searchPages(20),
    body: reported,
  })
  // Taken from the form in the address and not from the running query, so this text stays the same
  // when the reader searches again on this page.
  const filledIn = searchText(form)
  // The count is compared with undefined because 0 is a result worth telling; a plain truth test
  // would hide it.
  const found = (
    <>
      {list.totalCount !== undefined && <span className="soft">共查到{list.totalCount}个产品　</span>}
      {filledIn && <span className="soft">搜索内容：{filledIn}</span>}
    </>
  )

  function openHit({ _id, _source }: Hit) {
    // The pair holds the event and the name of the field under which the number is reported, both
    // chosen by kind.
    const [event, field] = opened
    report(event, { [field]: row(_source ?? {}).number })
    open('home_query_detail', { id: _id, searchType: kind })
  }

  // The count and the search text appear once: inside the filters for pesticides, in a paragraph
  // of their own for the other kinds.
  return (
    <Page
      title={`查${name}`}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入搜索关键词" {...keywordSearch<{ search: string }>(list, 'search')} />
          {kind === 'pesticide' && <PesticideFilters list={list}>{found}</PesticideFilters>}
        </div>
      }
    >
      {kind !== 'pesticide' && <p className="list-count">{found}</p>}
      <PagedList list={list} emptyText="没有更多了">
        {hit => {
          // A hit without a source is read as an empty record, so the row function has to cope
          // with missing fields.
          const { title, holder, number } = row(hit._source ?? {})
          return (
            <div className="card ends opens input-row" onClick={() => openHit(hit)}>
              <div>
                <b>{title}</b>
                <div className="soft">{holder}</div>
              </div>
              <span className="soft number">{number}</span>
            </div>
          )
        }}
      </PagedList>
    </Page>
  )
}

/**
 * A component of its own, so that categories and formulations are asked for only when pesticides
 * are listed; hooks in the page itself would run for each kind.
 */
function PesticideFilters({ list, children }: { list: ServerList<Hit, InputQuery>; children: ReactNode }) {
  const filters = pesticideFilters(useSideList(getCategories), useSideList(getFormulations))
  return (
    <FilterBar list={list} filters={filters} reset={unfiltered} resetAsks="andCloses">
      {children}
    </FilterBar>
  )
}
