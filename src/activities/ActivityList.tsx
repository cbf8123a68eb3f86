import { Button, Tag } from 'antd-mobile'
import { RightOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { open } from '../core/address'
import { kept } from '../core/keys'
import type { RowAction } from '../ui/lists/ActionRow'
import { PagedList } from '../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../ui/lists/useServerList'
import { Page } from '../ui/Page'
import { useSubmit } from '../ui/submit'
import { Facts } from './Facts'
import { statusByStr } from './labels'
import type { RegionActivityRecord } from './records'
import { pathOf } from './requests'

interface Props<Row> {
  title: string
  actions?: ReactNode
  placeholder: string
  /** The server's action that lists them. */
  listedBy: string
  activityIdOf(row: Row): string
  /** Beside "详情". The approval is only shown: the server decides what is allowed. */
  buttons(row: Row, loadAnew: () => void): RowAction[]
}

/** Manufacturers' activities, searched by name. */
export function ActivityList<Row extends RegionActivityRecord>(props: Props<Row>) {
  const { title, actions, placeholder, listedBy, activityIdOf, buttons } = props
  const list = useServerList<Row, { wordKey: string }>(
    pathOf(listedBy),
    { wordKey: '' },
    { body: query => ({ ...query, storeId: kept.storeId.get() }) },
  )
  const { submit } = useSubmit()

  return (
    <Page
      title={title}
      actions={actions}
      head={<SearchLine placeholder={placeholder} {...searchedBy(list, 'wordKey')} />}
    >
      <PagedList list={pulledAsShown(list)} idOf={row => row.id}>
        {row => (
          <div className="card activity-card" onClick={() => open('activitiesDetail', { id: activityIdOf(row) })}>
            <ActivityFacts activity={row} />
            <div className="activity-buttons">
              <Button size="small">详情</Button>
              {buttons(row, () => list.ask()).map(({ text, color, onClick }) => (
                <Button
                  key={text}
                  size="small"
                  {...(color === 'danger' ? { color, fill: 'outline' } : { color: 'primary' })}
                  onClick={event => {
                    event.stopPropagation()
                    submit(async () => onClick())
                  }}
                >
                  {text}
                </Button>
              ))}
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}

function ActivityFacts({ activity }: { activity: RegionActivityRecord }) {
  const { activityName, approvalStatus, approvalDate, createUserName, storeName, manufactorName } = activity
  const approval = statusByStr('approvalStatus', activity)
  return (
    <>
      <div className="activity-title">
        <b>
          {activityName} <RightOutline className="soft" />
        </b>
        {approval && (
          <Tag fill="outline" color={approvalStatus ? 'primary' : 'warning'}>
            {approval}
          </Tag>
        )}
      </div>
      <Facts of={{ 活动日期: approvalDate, 创建人: createUserName, 门店名称: storeName, 厂家名称: manufactorName }} />
    </>
  )
}
