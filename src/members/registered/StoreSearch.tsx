/*
 * Draws a search page for registered stores whose state lives entirely in the caller's `list`.
 * Typing writes the keyword to the list's draft, a search asks the list only when the keyword is
 * not blank, and a tap on a hit goes to `onChoose`. What a choice leads to is up to the caller.
 */
import { regionText } from '../../core/regions/regionFields'
import { toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import type { ServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { PlatformStore } from '../records'

export interface StoreQuery {
  keyword: string
}

/**
 * Trims for the test only: spaces alone do not count, while a keyword with spaces around it is
 * passed on unchanged.
 */
export const hasKeyword = ({ keyword }: StoreQuery) => keyword.trim() !== ''

export const askForKeyword = () => toast('查询条件不能为空!')

interface Props {
  title: string
  /**
   * Holds both the draft keyword and the hits, so the search line and the results must share this
   * one list.
   */
  list: ServerList<PlatformStore, StoreQuery>
  /** Stands above the hits: what a tap on one will do. */
  hint: string
  /**
   * Receives the whole record, not just its id.
   */
  onChoose(store: PlatformStore): void
}

/** Searches the registered stores by a keyword, for the one that somebody is linked to. */
export const StoreSearch = ({ title, list, hint, onChoose }: Props) => (
  <Page
    title={title}
    swipesBack
    head={
      <SearchLine
        placeholder="请输入店铺名称或电话"
        value={list.draft.keyword}
        onChange={keyword => list.choose({ keyword })}
        onSearch={keyword => (hasKeyword({ keyword }) ? list.ask() : askForKeyword())}
      />
    }
  >
    <p className="soft list-count">{hint}</p>
    <PagedList list={list} hint="请输入店铺名称或电话后搜索">
      {store => (
        <HitCard onChoose={() => onChoose(store)}>
          <b>{store.name}</b>
          <div className="soft">{words`${store.legalPersonName} ${store.contactInformation}`}</div>
          <div className="soft">{words`${regionText(store)}${store.address}`}</div>
        </HitCard>
      )}
    </PagedList>
  </Page>
)
