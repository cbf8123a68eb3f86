/*
 * Shows the farmers of the project named in the address, with a name search and filters, and makes
 * the tapped one the farmer of the sale. The choice lives in a draft kept per project, so the page
 * hands nothing back directly: it writes the draft and returns. Choosing somebody else ends the
 * sale in progress, which is why the cart is looked at and the user asked before anything is
 * written.
 */
import { quitOrders } from '../../cart/quitOrders'
import { back, getUrlParam } from '../../core/navigation/address'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { RowCard } from '../cards'
import { farmerFilters, soughtFarmer } from '../farmers/filters'
import { saleFlow, subsidyDrafts, subsidyKeys } from '../keys'
import type { SubsidyFarmer } from '../records'
import { cartOf } from '../sale/sale'
import { subsidyList } from '../server'

/**
 * Serves both as the first query and as what a reset restores, so the two cannot drift apart.
 */
const everyone = { keyWord: '', idCard: '', contactInformation: '' }

/** Picks the farmer of a sale from those of its project. */
export default function FarmerPicker() {
  const projectId = getUrlParam('projectId') ?? ''
  const picked = subsidyDrafts.farmer(projectId)
  const list = useServerList<SubsidyFarmer, typeof everyone>('/api/Goods/GetFarmerList', everyone, {
    ...subsidyList,
    accepts: () => projectId !== '',
    // Spread last, so a name from the search overrides the empty one.
    body: query => ({ projectId, name: '', ...soughtFarmer(query) }),
  })

  async function pick(farmer: SubsidyFarmer) {
    // Tapping the farmer already chosen goes straight back and keeps the cart; with none chosen
    // yet the ids differ too.
    if (picked.get()?.id !== farmer.id) {
      const sale = subsidyKeys.subRetail_info.get()
      const count = sale ? cartOf(sale).length : 0
      // A refusal returns before the first write, so farmer, cart and remark stay as they were and
      // the list stays open.
      if (!(await quitOrders(count, '更换农户会清空已选商品，确定要放弃订单吗？'))) return
      picked.set(farmer)
      subsidyKeys.subRetail_backType.remove()
      // With it goes the remark that was typed for the farmer before.
      saleFlow.end()
    }
    back()
  }

  return (
    <Page
      title="选择农户"
      head={
        <div className="search-head">
          <SearchLine placeholder="输入农户姓名查找" {...searchedBy(list, 'keyWord')} />
          <FilterBar list={list} filters={farmerFilters()} reset={everyone} resetAsks="andCloses">
            {list.totalCount !== undefined && <span>共 {list.totalCount} 户</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list}>
        {farmer => (
          <RowCard
            name={farmer.legalPersonName}
            aside={<span className="number">{farmer.contactInformation}</span>}
            onOpen={() => void pick(farmer)}
          >
            <span className="number">{farmer.idCard || farmer.codeNo}</span>
          </RowCard>
        )}
      </PagedList>
    </Page>
  )
}
