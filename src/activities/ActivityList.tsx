/*
 * Draws a searchable, paged list of activities, for pages that supply the server's action, the
 * texts and the extra buttons of a row. The search line and the pages work on one server list,
 * whose query holds the search word and gets the store's id added on its way out. A tap on a card
 * or on "详情" opens the detail page. The other buttons run through submit and are handed a function
 * that asks for the list again.
 */
import { Tag } from 'antd-mobile'
import type { ReactNode } from 'react'
import { kept } from '../core/keys'
import { open } from '../core/navigation/address'
import { RowButton } from '../ui/buttons'
import type { Action } from '../ui/choices/ActionButtons'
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
  /**
   * Rows differ in what their `id` means: it may be the activity's or the store's participation in
   * it. The detail page needs the activity's.
   */
  activityIdOf(row: Row): string
  /** Beside "详情". The approval is only shown: the server decides what is allowed. */
  buttons(row: Row, loadAnew: () => void): Action[]
}

/** Manufacturers' activities, searched by name. */
export function ActivityList<Row extends RegionActivityRecord>(props: Props<Row>) {
  const { title, actions, placeholder, listedBy, activityIdOf, buttons } = props
  // The store's id is read when a request body is built, so it stays out of the query that the
  // search line edits.
  const list = useServerList<Row, { wordKey: string }>(
    pathOf(listedBy),
    { wordKey: '' },
    { body: query => ({ ...query, storeId: kept.storeId.get() }) },
  )
  const { submit } = useSubmit()
  const toDetail = (row: Row) => open('activitiesDetail', { id: activityIdOf(row) })

  // A row's extra buttons are keyed by their text, so their texts must differ within one row.
  return (
    <Page
      title={title}
      actions={actions}
      head={<SearchLine placeholder={placeholder} button="查询" {...searchedBy(list, 'wordKey')} />}
    >
      <PagedList list={pulledAsShown(list)} idOf={row => row.id} emptyText="没有更多了">
        {row => (
          <div className="card lines opens" onClick={() => toDetail(row)}>
            <ActivityFacts activity={row} />
            <div className="row-buttons">
              <RowButton text="详情" onClick={() => toDetail(row)} />
              {buttons(row, () => list.ask()).map(({ text, run }) => (
                <RowButton key={text} text={text} onClick={() => submit(async () => run())} />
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
  // Code 0 gives '未审批' in the warning colour and 1 gives '已审批' in the primary one. A missing or
  // unknown code gives '', and then no tag is drawn.
  const approval = statusByStr('approvalStatus', activity)
  return (
    <>
      <div className="ends">
        <b>{activityName}</b>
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
