/*
 * Searches the query service for pests and lists them in three groups by kind. A search writes its
 * word to a ref, notes it in the address and loads again; the loader reads the word from the ref.
 * The typed text is separate state, so typing alone asks nothing.
 */
import { useRef, useState } from 'react'
import { currentPage, keepArguments, open } from '../../core/navigation/address'
import { Collectors } from '../../core/servers/usage'
import { toast } from '../../core/tell'
import { RetryButton } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { Tile } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import { Chapter } from '../Chapter'
import { askKnowledge, pestPicture } from './knowledge'
import type { PestSummary } from './records'

export const PestGroup = ({ type, pests }: { type: string; pests: PestSummary[] }) => (
  <Chapter title={`${type}（${pests.length}种）`}>
    {pests.length === 0 && <span className="soft">无更多数据</span>}
    <div className="tiles">
      {pests.map((pest, place) => (
        <Tile
          key={place}
          picture={pestPicture(pest)}
          name={pest.Pest}
          onClick={() => open('home_recognizeDiseases_detail', { id: pest.Id })}
        />
      ))}
    </div>
  </Chapter>
)

export const PestSearchLine = ({
  onSearch,
  ...text
}: {
  value?: string
  onChange?(typed: string): void
  /**
   * Gets the text trimmed. Blank input is answered with a toast and does not arrive here.
   */
  onSearch(text: string): void
}) => (
  <SearchLine
    placeholder="搜索病虫草害"
    {...text}
    onSearch={typed => (typed.trim() ? onSearch(typed.trim()) : toast('请输入搜索内容'))}
  />
)

interface Props {
  title: string
  /** The argument of the address that holds the word last searched for. */
  argument: string
  word: string
  /** What is found while no word was given; `showText` fills the search box. */
  withoutWord?(showText: (text: string) => void): Promise<PestSummary[]>
}

/** Pests that were found, by their kind, below the box that searches for others. */
export function PestSearch({ title, argument, word, withoutWord }: Props) {
  const [text, setText] = useState(word)
  // A ref, since `search` loads in the same step: state would change only with the next render,
  // and the loader could still ask for the former word.
  const searched = useRef(word)
  const found = useAnswer(async () => {
    const keyword = searched.current
    // Without a word the page's own finder runs, and may fill the box through `setText`. Where
    // there is no finder, the groups are empty.
    if (!keyword) return (await withoutWord?.(setText)) ?? []
    Collectors.send('e_btn_query_DiseasesKeyword', currentPage(), { DiseasesKeyword: keyword })
    return (await askKnowledge<PestSummary[]>('/search_disease', { keyword }, '查询中...')) ?? []
  })

  function search(keyword: string) {
    searched.current = keyword
    // The way back from a pest finds this search.
    keepArguments({ [argument]: keyword })
    found.load()
  }

  // Exactly these three kinds are shown; a pest with another `Type` appears in no group.
  return (
    <Page title={title} head={<PestSearchLine value={text} onChange={setText} onSearch={search} />}>
      {found.phase === 'failed' && <RetryButton onClick={found.load} />}
      {found.phase === 'loaded' && (
        <div className="cards">
          {['病害', '虫害', '草害'].map(type => (
            <PestGroup key={type} type={type} pests={found.answer?.filter(pest => pest.Type === type) ?? []} />
          ))}
        </div>
      )}
    </Page>
  )
}
