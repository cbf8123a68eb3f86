/*
 * Shows one activity, read from the server by the `id` in the address: its facts, its goods and
 * its text. Until there is an answer, MissingRecord stands in and gets the rest of the loading
 * state. Codes become words through statusByStr, and missing values become placeholders further
 * down.
 */
import { getUrlParam } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { yesNo } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { Rows } from '../../ui/lists/Rows'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { Facts } from '../Facts'
import { statusByStr } from '../labels'
import type { ActivityDetailRecord, ActivityGoodsRecord } from '../records'
import { about } from '../requests'

export default function ActivityDetail() {
  const id = getUrlParam('id')
  // Without an id no request is made. The empty object still counts as an answer, so the page
  // shows its headings with blank facts instead of MissingRecord.
  const { answer: activity, ...loading } = useAnswer<ActivityDetailRecord>(async () =>
    id ? $record<ActivityDetailRecord>(about('QueryActivityById', id)) : {},
  )
  return (
    <Page title="活动详情">{activity ? <Activity activity={activity} /> : <MissingRecord loading={loading} />}</Page>
  )
}

/**
 * A missing goods list is drawn as one without rows, and a missing or empty text as '未填写'.
 */
const Activity = ({ activity }: { activity: ActivityDetailRecord }) => (
  <>
    <h2 className="group-heading">活动信息</h2>
    <Details
      lines={[
        ['活动名称：', activity.activityName],
        ['活动厂家：', activity.activityOrganizationName],
        ['活动开始日期：', activity.activityStartDate],
        ['活动结束日期：', activity.activityEndDate],
        ['是否零售：', yesNo(activity.isRetail)],
        ['是否批发：', yesNo(activity.isWholesale)],
        ['活动状态：', statusByStr('activityStatus', activity)],
      ]}
    />
    <h2 className="group-heading">活动商品</h2>
    <Rows rows={activity.activityGoodsList ?? []}>{goods => <ActivityGoods goods={goods} />}</Rows>
    <h2 className="group-heading">活动内容</h2>
    <p className="card activity-content">{activity.activityContent || '未填写'}</p>
  </>
)

/**
 * Code 0 is a real value for optionType and reads '未改变'. An unknown code yields '', which Facts
 * shows as '--'.
 */
const ActivityGoods = ({ goods }: { goods: ActivityGoodsRecord }) => (
  <div className="card">
    <b>{goods.goodsName}</b>
    <Facts
      of={{
        商品分类: statusByStr('goodsType', goods),
        商品类型: goods.classificationName,
        登记证号: goods.registrationNo,
        产地: goods.placeAddress,
        备注: goods.remarks,
        操作类型: statusByStr('optionType', goods),
      }}
    />
  </div>
)
