/*
 * Lists enterprises in the surroundings, narrowed by type and by name. Both ways of narrowing
 * report an event and then ask the shared list again with just the changed field. Opening an
 * enterprise first stores the query in force, from which the next mount takes its conditions.
 * Before a request body is handed over, the own store's profile has to have been read.
 */
import { LocationFill } from 'antd-mobile-icons'
import { useRef, useState } from 'react'
import { getStoreInfo } from '../../account/ownStore'
import type { StoreRecord } from '../../account/records'
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { asOptions } from '../../ui/choices/options'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { EnterpriseHead } from '../enterprise/EnterpriseHead'
import { distanceText } from '../enterprise/enterprise'
import { inputKeys } from '../keys'
import { report, searchPages } from '../queryService'
import type { NearbyEnterprise, PeripheryQuery, QueryHit } from '../records'
import '../inputs.css'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'

const PAGE_SIZE = 10
/**
 * The keys serve as button labels in this order and the values go into the query. The empty
 * string, true and false are three distinct choices, so they must not be tested for mere truth.
 */
const kinds: Record<string, PeripheryQuery['IsManufacturer']> = { 全部: '', 厂家: true, 农资店: false }

function lastQuery(): PeripheryQuery {
  // Defaults apply only to undefined, so a stored false for stores survives. The page number and
  // size that are stored too are left out, so the query starts with its conditions alone.
  const { geo = '', IsManufacturer = '', EnterpriseName = '' } = inputKeys.periphery_query.get() ?? {}
  return { geo, IsManufacturer, EnterpriseName }
}

/** The makers and stores around the own one. */
export default function NearbyEnterprises() {
  // The initialiser runs once, so storing a query later does not change the first one during the
  // life of this page.
  const [first] = useState(lastQuery)
  const store = useRef<StoreRecord>()
  const list = useServerList<QueryHit<NearbyEnterprise>, PeripheryQuery>('/search_by_geo', first, {
    ...searchPages(PAGE_SIZE),
    // Nothing of the profile is sent, but only a store whose profile can be read is shown its surroundings.
    async body(query) {
      // The profile is kept in a ref, so later pages do not read it again; one without a province
      // code is asked for anew with the next body.
      if (!store.current?.provinceCode) store.current = await getStoreInfo()
      return query
    },
  })
  // The chosen button follows from the query itself, so the two cannot drift apart. The comparison
  // must be strict: false finds 农资店, while a loose one would already match the empty string of 全部.
  const kind = Object.keys(kinds).find(name => kinds[name] === list.query.IsManufacturer) ?? '全部'

  function search(EnterpriseName: string) {
    report('e_btn_query_SurroundingKeyword', { SurroundingKeyword: EnterpriseName })
    list.ask({ EnterpriseName })
  }
  function narrow(chosen: string) {
    report('e_btn_query_Surrounding', { EnterpriseType: chosen })
    list.ask({ IsManufacturer: kinds[chosen] })
  }
  function toDetail(enterpriseId: string) {
    // Rounded up, so a page that is partly filled counts: 25 rows at 10 a page give 3, and no rows
    // give 0.
    const page = Math.ceil(list.state().rows.length / PAGE_SIZE)
    // The query is stored before leaving, as it would otherwise be gone when this page is
    // unmounted.
    inputKeys.periphery_query.set({ ...list.query, page, page_size: PAGE_SIZE })
    open('home_query_enterprise', { enterpriseId })
  }

  // The search handler stands after the spread and so replaces one given there; this is what gets
  // the keyword reported.
  return (
    <Page
      title="查周边"
      head={
        <div className="search-head">
          <SearchLine
            placeholder="输入商家名称搜索周边商家"
            {...searchedBy(list, 'EnterpriseName')}
            onSearch={search}
          />
          <div className="query-line">
            <ChoiceButtons hearsAgain options={asOptions(Object.keys(kinds))} value={kind} onChange={narrow} />
          </div>
        </div>
      }
    >
      <PagedList list={list} emptyText="没有更多了">
        {({ _id, _source }) => {
          const { EnterpriseName, EnterpriseType, Product, Visits, distance } = _source ?? {}
          // A distance that is missing, not a number or 0 gives an empty text, and the button for
          // the way is then left out.
          const way = Number(distance) ? distanceText(Number(distance)) : ''
          return (
            <div className="card ends opens" onClick={() => toDetail(_id)}>
              <EnterpriseHead name={EnterpriseName} tags={EnterpriseType ?? []}>
                <span>{Product ?? 0}个登记证</span>
                <span>{Visits ?? 0}次浏览</span>
              </EnterpriseHead>
              {way && (
                <button
                  type="button"
                  className="value-link enterprise-way"
                  aria-label={`导航 ${way}`}
                  onClick={event => {
                    // The button lies inside the card, so without this the click would also reach
                    // the card and open the enterprise.
                    event.stopPropagation()
                    // Where there is no host, or it cannot open a map, the click does nothing.
                    host()?.openMapApp?.('', '', EnterpriseName ?? '')
                  }}
                >
                  <LocationFill />
                  <div>{way}</div>
                </button>
              )}
            </div>
          )
        }}
      </PagedList>
    </Page>
  )
}
