/*
 * Shows registered farmers, once signed in, as a filtered list loaded page by page. The filter's
 * query is turned into a request body, to which a region derived from the kept one is added.
 * Choosing 申请项目 on a card stores that farmer under curItem and opens the projects page, which
 * takes the farmer from there.
 */
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { regionText } from '../../core/regions/regionFields'
import { words } from '../../core/values/words'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { RowCard } from '../cards'
import { farmerFilters, soughtFarmer } from '../farmers/filters'
import { farmerTypes, regionAbove } from '../farmers/register'
import { subsidyKeys } from '../keys'
import { AfterSignIn } from '../point/AfterSignIn'
import type { RegisteredFarmer } from '../records'
import { subsidyList } from '../server'

const title = '农户申请'

export default () => <AfterSignIn title={title}>{() => <Register />}</AfterSignIn>

/**
 * Both the first query and what a reset returns to, so the two cannot drift apart.
 */
const everyone = { idCard: '', contactInformation: '' }

function openProjects(farmer: RegisteredFarmer) {
  // Set before opening, because the next page reads curItem once, as it mounts, and shows an empty
  // picture without it.
  subsidyKeys.curItem.set(farmer)
  open('subFarmerApply_project')
}

/** The farmers that the programme knows around the store. */
function Register() {
  const list = useServerList<RegisteredFarmer, typeof everyone>('/api/BaseFarmer/GetPageList', everyone, {
    ...subsidyList,
    // Reads the kept region whenever a body is built. It stands after the spread, so it would win
    // over a regionId from soughtFarmer.
    body: query => ({ ...soughtFarmer(query), regionId: regionAbove(kept.regionId.get() ?? '') }),
  })
  return (
    <Page
      title={title}
      actions={<TitleButton onClick={() => open('subFarmerApply_add')}>新增</TitleButton>}
      head={
        <FilterBar list={list} filters={farmerFilters()} reset={everyone} resetAsks="andCloses">
          {list.totalCount !== undefined && <span>共 {list.totalCount} 户</span>}
        </FilterBar>
      }
    >
      <PagedList list={list}>
        {farmer => (
          <RowCard
            name={farmer.name}
            aside={
              <span className="soft">{farmerTypes.find(({ value }) => value === String(farmer.type))?.label}</span>
            }
            buttons={<RowButton text="申请项目" onClick={() => openProjects(farmer)} />}
          >
            <span className="number">{words`${farmer.legalPersonName} ${farmer.contactInformation}`}</span>
            <span className="number">{farmer.codeNo}</span>
            <span>{regionText(farmer, '/')}</span>
          </RowCard>
        )}
      </PagedList>
    </Page>
  )
}
