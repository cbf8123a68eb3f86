/*
 * Shows the hall of notices as a paged list with two tabs, a keyword and filters. All of these
 * change one query, which `body` turns into the request and `via` sends, adjusting the count that
 * comes back. A tap on a card opens its detail, while the phone button on it starts the paid
 * reveal instead.
 */
import { Button } from 'antd-mobile'
import { PhoneFill } from 'antd-mobile-icons'
import { kept } from '../../core/keys'
import { getUrlParam, open } from '../../core/navigation/address'
import type { Request } from '../../core/servers/server'
import { now } from '../../core/values/time'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { keywordSearch } from '../keywordSearch'
import { hallFilters, unfiltered } from '../notices/hallFilters'
import { NoticeLine } from '../notices/NoticeLine'
import { type HallQuery, hallBody, hallStates } from '../notices/notice'
import { ask, fail, isPublisher, noticeUrl } from '../notices/requests'
import { revealPhone } from '../notices/revealPhone'
import type { BusinessDemandRecord } from '../records'
import '../inputs.css'
import '../notices/notices.css'
import { Tabs } from '../../ui/choices/Tabs'

/**
 * Used for the request and for judging whether a page came back full, so the two cannot drift
 * apart.
 */
const PAGE_SIZE = 20

/**
 * Own notices need a store id: without one the request would carry the same empty `storeId` as the
 * public hall, so `fail` shows a message and throws before a body is made. The public hall works
 * without an id. The time is read anew for each body, so the day filters count from the current
 * day.
 */
function body(query: HallQuery) {
  const storeId = kept.cookieUserInfo.get()?.storeId || kept.storeId.get() || ''
  return query.isMine && !storeId ? fail('未获取到当前门店信息') : hallBody(query, storeId, now())
}

/** The server does not always count: a short page ends the list, and a full one without a count does not. */
async function via(request: Request) {
  const answer = await ask<unknown[]>(request, '商机加载失败')
  // 20 rows with a count of 57 give 57, 20 rows without a count give Infinity, and 7 rows give 0
  // whatever was counted.
  return { ...answer, totalCount: answer.data?.length === PAGE_SIZE ? answer.totalCount || Infinity : 0 }
}

/** The published demands and offers of all stores, and those of the own one in every state. */
export default function Hall() {
  // `tab=1` in the address opens the own notices, which is how `toOwnNotices` leads here.
  const first = { ...unfiltered, wordKey: '', isMine: getUrlParam('tab') === '1' }
  const list = useServerList<BusinessDemandRecord, HallQuery>(noticeUrl('QueryBusinessDemandForPageList'), first, {
    pageSize: PAGE_SIZE,
    body,
    via,
  })
  // The tab is read from the query itself, so the tabs, the filters and the state tags cannot
  // disagree about whose notices are listed.
  const { isMine } = list.query
  const { submit } = useSubmit()

  // A notice gets no phone button when it is the user's own. Its `createUserId` decides that where
  // there is one; otherwise the tab does, since the second tab lists the own store's notices.
  return (
    <Page
      title="商机大厅"
      head={
        <>
          <Tabs
            tabs={[
              { value: 'all', label: '全部' },
              { value: 'mine', label: '我发布的' },
            ]}
            value={isMine ? 'mine' : 'all'}
            onChange={tab => list.ask({ isMine: tab === 'mine' })}
          />
          <div className="search-head">
            <SearchLine placeholder="搜索关键字" {...keywordSearch(list, 'wordKey')} />
            <FilterBar list={askingAtOnce(list)} filters={hallFilters(isMine)} reset={unfiltered} />
          </div>
        </>
      }
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => open('home_businessOpportunity_publish')}>
            发布商机
          </Button>
        </div>
      }
    >
      <PagedList list={list} emptyText="暂无商机">
        {notice => (
          <div className="card ends opens" onClick={() => open('home_businessOpportunity_detail', { id: notice.id })}>
            <div>
              <b className="two-lines">{notice.title || notice.content || '--'}</b>
              <NoticeLine notice={notice} states={isMine ? hallStates : undefined} />
            </div>
            {!(notice.createUserId ? isPublisher(notice) : isMine) && (
              <button
                type="button"
                className="icon-button notice-phone"
                aria-label="查看联系电话"
                onClick={event => {
                  // The button lies inside the card, whose own click handler would otherwise open
                  // the detail page as well.
                  event.stopPropagation()
                  submit(() => revealPhone(notice))
                }}
              >
                <PhoneFill />
              </button>
            )}
          </div>
        )}
      </PagedList>
    </Page>
  )
}
