/*
 * Shows a searchable, paged list of pesticides, either the banned or the restricted ones. Both
 * kinds come from the same service and differ in the `isLimit` field of the query and in one extra
 * line on the card.
 */
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { ListedPesticide } from './records'

/** The pesticides that the regulator has banned, or with `isLimit` those whose use it restricts. */
export function ListedPesticides({ title, isLimit }: { title: string; isLimit: boolean }) {
  // The flag travels as the text `true` or `false`, while the prop stays a boolean: tested as
  // text, `'false'` would be truthy and the `corp` line would show for banned ones too.
  const list = useServerList<ListedPesticide, { search: string; isLimit: string }>(
    '/Api/Message/GetLimit',
    { search: '', isLimit: String(isLimit) },
    { loading: false, onEmptyLaterPage: 'clear', lostMsg: '用户消息获取失败，请稍后重试' },
  )
  return (
    <Page title={title} head={<SearchLine placeholder="请输入关键字" {...searchedBy(list, 'search')} />}>
      <PagedList list={pulledAsShown(list)}>
        {({ goodsName, goodsNameEng, corp, noticeNo }) => (
          <div className="card lines">
            <span>
              <strong>{goodsName}</strong> <span className="soft">{goodsNameEng}</span>
            </span>
            {isLimit && <span>{corp}</span>}
            <span className="soft">{noticeNo}</span>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
