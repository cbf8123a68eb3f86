/*
 * Lists the applications for direct links that the store has made, each with a tag for its state.
 * The keyword of the search line goes into the list's query. A tap sends the tapped record through
 * `applyForLink` again, and after a success the list is reloaded so that the tags follow.
 */
import { Tag } from 'antd-mobile'
import { HitCard } from '../../ui/lists/HitCard'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { applyForLink } from '../directLinks/apply'
import { ACCEPTED, APPLIED, type DirectLinkApplication } from '../directLinks/records'

function StateTag({ state }: Pick<DirectLinkApplication, 'state'>) {
  // Converted first, so that a state that comes as text matches the constant as well.
  if (Number(state) === ACCEPTED)
    return (
      <Tag fill="outline" color="primary">
        审核通过
      </Tag>
    )
  // Whatever is neither accepted nor applied for ends up as not passed, a state unknown to this
  // screen included.
  return Number(state) === APPLIED ? (
    <Tag fill="outline" color="warning">
      申请中
    </Tag>
  ) : (
    <Tag fill="outline" color="danger">
      未通过
    </Tag>
  )
}

/** The store's applications for direct links; a tap makes one again. */
export default function ApplyRecord() {
  const { submit } = useSubmit()
  const list = useServerList<DirectLinkApplication, { keyWord: string }>('/Api/Wholesale/ApplyRecord', { keyWord: '' })
  // The name is handed over separately because this record calls it `supplierName`, where the list
  // of stores has `storeName`.
  const apply = (application: DirectLinkApplication) =>
    submit(async () => (await applyForLink(application, application.supplierName)) && void list.reload())

  return (
    <Page
      title="我的申请"
      head={<SearchLine placeholder="请输入供应商名称/联系电话" button="查询" {...searchedBy(list, 'keyWord')} />}
    >
      <PagedList list={list} idOf={application => application.id}>
        {application => (
          <HitCard onChoose={() => apply(application)}>
            <b>{application.supplierName}</b> <StateTag state={application.state} />
            <div className="soft number">{application.phone}</div>
            <div className="soft">{application.address}</div>
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}
