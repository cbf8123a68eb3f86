import { type ReactNode, useRef, useState } from 'react'
import { scrollToTop } from '../../ui/Page'
import type { FilterLists } from '../classes'
import { type GoodsFilter, noFilter } from './filters'
import { GoodsFilterPanel } from './GoodsFilterPanel'
import { GoodsSearchHead } from './GoodsSearchHead'

interface Options<Query> {
  /** Stands in the field at first. */
  startText?: string
  lists?: FilterLists
  /** What the server is asked for when a search is confirmed. */
  query(goodsName: string, filter: GoodsFilter): Query
  /** Asks for the first page. */
  load(): void
  /** Resets what the page adds to the panel. */
  onReset(): void
}

/**
 * How lists of goods and stock are searched: by text, by scan, and by a panel whose choices count once
 * they are confirmed. `asked` is what every page of the list on screen was asked for.
 */
export function useGoodsSearch<Query>({ startText = '', lists, query, load, onReset }: Options<Query>) {
  const [text, setText] = useState(startText)
  const [filter, setFilter] = useState<GoodsFilter>(noFilter)
  const [isFiltering, setFiltering] = useState(false)
  const asked = useRef(query(startText, noFilter))

  function search(goodsName: string) {
    asked.current = query(goodsName, filter)
    setFiltering(false)
    scrollToTop()
    load()
  }

  return {
    asked,
    head: (summary: ReactNode) => (
      <GoodsSearchHead text={text} onChange={setText} onSearch={search} onFilter={() => setFiltering(true)}>
        {summary}
      </GoodsSearchHead>
    ),
    /** The panel, with further rows of the page's own. */
    panel: (rows: ReactNode) => (
      <GoodsFilterPanel
        visible={isFiltering}
        onClose={() => setFiltering(false)}
        filter={filter}
        onChange={setFilter}
        lists={lists}
        onReset={() => {
          setText('')
          setFilter(noFilter)
          onReset()
        }}
        onConfirm={() => search(text)}
      >
        {rows}
      </GoodsFilterPanel>
    ),
  }
}
