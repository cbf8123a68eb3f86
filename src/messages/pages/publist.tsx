import { Button } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import type { Region } from '../../core/regions/regionFields'
import { pickRegion } from '../../ui/choices/pickRegion'
import { ChoiceField } from '../../ui/forms/Field'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { LOADING_LOST } from '../failures'
import { noticeRegionId } from '../notices/region'
import type { PublishedNotice } from '../records'

const first = { region: [] as Region[] }

/** What growers have published of their land, region by region. */
export default function PublishedNotices() {
  const list = useServerList<PublishedNotice, typeof first>('/Api/Message/GetPublishList', first, {
    body: ({ region }) => ({ regionId: noticeRegionId(region) }),
    lostMsg: LOADING_LOST,
    alertsLoss: true,
  })
  const { region } = list.query

  async function chooseRegion() {
    const chosen = await pickRegion(region.map(({ regionCode }) => regionCode).join('/'))
    if (chosen) list.ask({ region: chosen })
  }

  return (
    <Page
      title="种植信息"
      head={
        <div className="query-line">
          <ChoiceField
            label="地区"
            placeholder="请选择地区"
            text={region.map(({ regionName }) => regionName).join('')}
            onClick={chooseRegion}
          />
          <Button onClick={() => void list.ask(first)}>重置</Button>
        </div>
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
