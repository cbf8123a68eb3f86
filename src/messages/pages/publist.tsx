/*
 * Lists published planting notices, narrowed by a region filter. The query holds the chosen
 * regions as objects, from which the picker gets codes, the filter bar names and the server a
 * single regionId. A notice opens its detail page by id.
 */
import { open } from '../../core/navigation/address'
import type { Region } from '../../core/regions/regionFields'
import { pickRegion } from '../../ui/choices/pickRegion'
import { PickButton } from '../../ui/forms/Field'
import { FilterBar } from '../../ui/lists/FilterBar'
import type { Filter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { LOADING_LOST } from '../failures'
import { noticeRegionId } from '../notices/region'
import type { PublishedNotice } from '../records'

/**
 * An empty array stands for no region chosen. It is also the value that a reset returns to.
 */
const first = { region: [] as Region[] }

const regionFilter: Filter<typeof first> = {
  label: '地区',
  wide: true,
  // Draws the button for the filter and hands a new choice back through choose, without keeping
  // any state of its own.
  control({ region }, choose) {
    async function pick() {
      // The picker takes the present choice as one string: codes A and B go in as "A/B", and no
      // region as an empty string.
      const chosen = await pickRegion(region.map(({ regionCode }) => regionCode).join('/'))
      // If the picker yields nothing, the earlier region stays in force.
      if (chosen) choose({ region: chosen })
    }
    return <PickButton placeholder="请选择地区" text={nameOf(region)} onClick={pick} />
  },
  // Gives an empty string while no region is chosen.
  inForce: ({ region }) => nameOf(region),
}

/**
 * Declared below the filter that uses it. That works because the filter's functions run only after
 * the module has loaded.
 */
const nameOf = (region: Region[]) => region.map(({ regionName }) => regionName).join('')

/** What growers have published of their land, region by region. */
export default function PublishedNotices() {
  const list = useServerList<PublishedNotice, typeof first>('/Api/Message/GetPublishList', first, {
    // Replaces the query as the request body, so the server gets an id and not the array of
    // regions.
    body: ({ region }) => ({ regionId: noticeRegionId(region) }),
    lostMsg: LOADING_LOST,
    alertsLoss: true,
  })
  return (
    <Page
      title="种植信息"
      head={
        <FilterBar list={askingAtOnce(list)} filters={[regionFilter]} reset={first}>
          <span className="soft">共 {list.totalCount ?? '--'} 条</span>
        </FilterBar>
      }
    >
      <PagedList list={list}>
        {({ id, title, description, startTimeStr, endTimeStr }) => (
          <button type="button" className="card lines" onClick={() => open('publistDetail', { id })}>
            <strong>{title}</strong>
            <span className="soft clip">{description}</span>
            <span className="soft number">
              {startTimeStr} 至 {endTimeStr}
            </span>
          </button>
        )}
      </PagedList>
    </Page>
  )
}
