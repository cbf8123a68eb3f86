/*
 * Lists loan products page by page, with a search by product name. useServerList holds the query
 * and the rows; searchedBy ties the search line to the query, and pulledAsShown hands the same
 * list to PagedList. A tap on a product opens its detail page with the loan's id in the address.
 */
import { Tag } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { PhotoRow } from '../../ui/pictures/Tile'
import { Byline } from '../information/Byline'
import { periodOf } from '../information/loanDates'
import type { LoanProduct } from '../information/records'

export default function LoanProducts() {
  // advertisingName stands in the type, in the starting query and in searchedBy below, so the
  // three must change together.
  const list = useServerList<LoanProduct, { advertisingName: string }>(
    '/Api/Advertising/QueryAdvertisingForPage',
    { advertisingName: '' },
    { loading: false, onEmptyLaterPage: 'clear', lostMsg: '用户消息获取失败，请稍后重试' },
  )
  // The 已上架 tag is fixed text and reads no field of the loan.
  return (
    <Page
      title="贷款产品"
      head={<SearchLine placeholder="请输入查询的产品名称" {...searchedBy(list, 'advertisingName')} />}
    >
      <PagedList list={pulledAsShown(list)}>
        {loan => (
          <div className="card">
            <PhotoRow
              picture={loan.advertisingImage}
              name={loan.advertisingName}
              onClick={() => open('daikuan_daikuanxiangqing', { id: loan.id })}
            >
              <span>
                <Tag color="primary" fill="outline">
                  已上架
                </Tag>
              </span>
              <Byline time={periodOf(loan)} readings={loan.readCount} />
            </PhotoRow>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
