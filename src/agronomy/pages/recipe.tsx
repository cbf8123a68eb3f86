/*
 * Browses the formulas of one source at a time, with a search, two filters and the actions that
 * source allows on a row. The source is part of the list's query and decides which address is
 * asked, so a change of tab is simply a new query. It is also kept in the page's address, from
 * which the first tab is read. An action that did something reloads both the counts and the list.
 * Leaving removes the crop and pest that the diagnosis page may have stored.
 */
import { useEffect } from 'react'
import { back, getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { $http, $list, showAnew } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { words } from '../../core/values/words'
import { RowButton, TitleButton } from '../../ui/buttons'
import type { Option } from '../../ui/choices/options'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { type RowAction, rowActions } from '../formulas/actions'
import '../formulas/formulas.css'
import { Tabs } from '../../ui/choices/Tabs'
import { PhotoRow } from '../../ui/pictures/Tile'
import { forgetAbandonedDraft, forgetDraft } from '../formulas/keptDraft'
import type { FormulaListRow, FormulaStatistics } from '../formulas/records'
import { detailOf, type SourceCode, sourceCode, sourceCodes, sources } from '../formulas/sources'
import { diagnosisKeys } from '../keys'

/**
 * Serves as the start of the query and as what the filter bar resets to. Source and search text
 * are not in it, so a reset is not told to change them.
 */
const unfiltered = { categoryId: '', formulaType: '' }
type Query = typeof unfiltered & { source: SourceCode; text: string }

/**
 * Each pair is a field of the statistics and the label behind its number, in the order shown. A
 * figure that is not there yet appears as a dash.
 */
const counts = [
  ['formulaCount', '配方'],
  ['cropCount', '作物'],
  ['diseaseCount', '病害'],
  ['pestCount', '虫害'],
  ['weedCount', '草害'],
] as const

/** The formulas of all five sources, and what is done with them. */
export default function FormulaLibrary() {
  // The whole state is kept, not just the answer, because act needs load to refresh the figures.
  const statistics = useAnswer(() => $http<FormulaStatistics>({ url: '/Api/Formula/GetStatisticsCount' }))
  // Only the answer is used. While it is missing, the type filter offers 全部 alone.
  const types = useAnswer(() => $list<Option>({ url: '/Api/Formula/GetFormulaType' })).answer ?? []
  const list = useServerList<FormulaListRow, Query>(
    ({ source }) => sources[source].listUrl,
    { ...unfiltered, text: '', source: sourceCode(getUrlParam('intelligentType')) ?? 'wdpf' },
    {
      lostMsg,
      // The source is left out, as it has already chosen the address. Unset filters become
      // undefined, not empty text. A search for 水稻 without filters sends searchWhereOr ['水稻'].
      body: ({ categoryId, formulaType, text }) => ({
        categoryId: categoryId || undefined,
        formulaType: formulaType || undefined,
        searchWhereOr: [text],
      }),
    },
  )
  // Runs once after the page has mounted, because of the empty list. The function is passed
  // directly, so React would take anything it returned for a cleanup.
  useEffect(forgetAbandonedDraft, [])
  const { submit } = useSubmit()
  const { source } = list.query
  const figures = statistics.answer?.data
  // The number of formulas is written into the label, as in 水果(12). Until the statistics arrive
  // there are no categories to choose from.
  const categories = (figures?.categoryCountList ?? []).map(({ categoryId, categoryName, nCount }) => ({
    value: categoryId ?? '',
    label: words`${categoryName}(${nCount})`,
  }))
  // The value is made into text, since the query holds formulaType as text and the two must
  // compare equal.
  const typeOptions = types.map(({ value, label }) => ({ value: words`${value}`, label }))

  /** One action at a time, until the list shows what it did. */
  const act = (action: RowAction, row: FormulaListRow) =>
    submit(async () => {
      // The async wrapper turns an action that returns plainly or throws at once into a promise,
      // so that catch below covers these cases too.
      const run = async () => action.run(row)
      // A false result means there is nothing new to show, and the reloads are skipped.
      if (!(await run().catch(showAnew(list.reload)))) return
      // The counts refresh on the side. Only the list is waited for, and with it the action ends.
      statistics.load()
      await list.reload()
    })

  function showSource(code: string) {
    // The way back from a formula finds this tab.
    keepArguments({ intelligentType: code })
    list.ask({ source: sourceCode(code) })
  }

  function create() {
    // Without this the form for a new formula could open with an earlier draft in it.
    forgetDraft()
    open('recipeAdd')
  }

  function leave() {
    // The diagnosis page writes this key before opening the library. It is removed here so that it
    // doesn't outlast the visit.
    diagnosisKeys.searchWhereAnd.remove()
    back()
  }

  return (
    <Page
      title="配方库"
      onBack={leave}
      actions={<TitleButton onClick={create}>新增配方</TitleButton>}
      head={
        <>
          <div className="search-head">
            <SearchLine placeholder="配方、作物或病虫草害" {...searchedBy(list, 'text')} />
            <FilterBar
              list={askingAtOnce(list)}
              reset={unfiltered}
              filters={[
                buttonsFilter<Query>({ label: '作物类型', field: 'categoryId', options: categories }),
                buttonsFilter<Query>({
                  label: '配方类型',
                  field: 'formulaType',
                  options: [{ value: '', label: '全部' }, ...typeOptions],
                }),
              ]}
            >
              {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 个配方</span>}
            </FilterBar>
          </div>
          <Tabs
            tabs={sourceCodes.map(code => ({ value: code, label: sources[code].name }))}
            value={source}
            onChange={showSource}
          />
        </>
      }
    >
      {source === 'wdpf' && (
        <div className="card formula-counts soft">
          {counts.map(([field, label]) => (
            <span key={field}>
              <b className="number">{figures?.[field] ?? '-'}</b>
              {label}
            </span>
          ))}
        </div>
      )}
      <PagedList list={pulledAsShown(list)}>
        {row => (
          <div className="card lines">
            <PhotoRow
              picture={row.formula?.imgUrl}
              name={row.formula?.formulaName}
              onClick={() => open('recipeDetail', detailOf(source, row))}
            >
              <span className="soft two-lines">{words`${row.formula?.cropName} ${row.formula?.growthPhaseName} ${row.formula?.pestName}`}</span>
              <span className="soft two-lines">
                {row.goodsList?.map(line => words`${line.goodsName}×${line.quantity}`).join('、')}
              </span>
            </PhotoRow>
            <div className="row-buttons">
              {rowActions[source].map(action => (
                <RowButton key={action.text} text={action.text} onClick={() => act(action, row)} />
              ))}
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
