import type { ReactNode } from 'react'
import { useHostCallback } from '../../core/host/host'
import { back, backOrReplace, getUrlParam } from '../../core/navigation/address'
import type { Draft, Entry } from '../../core/storage/keyForms'
import { alert } from '../../core/tell'
import { words } from '../../core/values/words'
import { cutToAddress } from '../../goods/scan/scan'
import { noteSearchedScan } from '../../goods/scan/traceCode'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import type { Option } from '../../ui/choices/options'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import type { ServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { RegisteredStoreEntry } from '../records'
import './SourceSearch.css'

export interface SourceQuery {
  name: string
  kind: string
}

type Source = Omit<RegisteredStoreEntry, 'id'>

interface Props<Hit> {
  title: string
  /** Whom the hits are counted as. */
  noun: string
  list: ServerList<Hit, SourceQuery>
  kinds: { label: string; options: Option[] }
  /** The form for a new one, which a choice leads to when the address says "from=tjsp". */
  newForm: string
  /** Where the form of the record that the address names as `for` finds the choice, and where the search is remembered. */
  keys: { chosen: Draft<Hit>; search: Pick<Entry<unknown>, 'remove'> }
  /** Further fields of the search. */
  children?: ReactNode
}

/** Searches the platform for the store or maker that a member or a supplier is taken from. */
export function SourceSearch<Hit extends Source>({ title, noun, list, kinds, newForm, keys, children }: Props<Hit>) {
  useHostCallback('getcode', (code, text = code) => {
    const name = cutToAddress(text)
    list.ask({ name })
    noteSearchedScan(name)
  })

  function choose(hit: Hit) {
    keys.chosen(getUrlParam('for') ?? '').set(hit)
    if (getUrlParam('from') === 'tjsp') backOrReplace(newForm)
    else back()
  }

  const showDetails = (hit: Hit) => alert(<Contact hit={hit} />, hit.name ?? '')

  function leave() {
    keys.search.remove()
    back()
  }

  return (
    <Page
      title={title}
      onBack={leave}
      head={
        <div>
          <SearchLine placeholder="请输入名称" button="查询" {...searchedBy(list, 'name')} />
          <div className="source-search-fields">
            <span className="soft">{kinds.label}</span>
            <ChoiceButtons
              aria-label={kinds.label}
              options={kinds.options}
              value={list.draft.kind}
              onChange={kind => list.choose({ kind })}
            />
            {children}
          </div>
        </div>
      }
    >
      {list.totalCount !== undefined && (
        <p className="soft list-count">
          搜索结果：{list.totalCount}位{noun}
        </p>
      )}
      <PagedList list={list} hint="请输入名称后搜索">
        {hit => (
          <HitCard onChoose={() => choose(hit)} onDetails={() => showDetails(hit)}>
            <b>{hit.name}</b>
            <Contact hit={hit} />
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}

const Contact = ({ hit }: { hit: Source }) => (
  <>
    <div className="soft">{words`联系人：${hit.legalPersonName}-电话${hit.storeManPhone}`}</div>
    <div className="soft">{hit.address}</div>
  </>
)
