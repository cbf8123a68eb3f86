/*
 * Runs a board of trade notices: searching and reading them, asking for the phone behind one, and
 * publishing, changing and closing one's own. Notices are answered only through `shown`, which
 * gives the phone and the verdict to the notice's own store alone; others ask for the phone in a
 * separate call. Changes and closings go through `ownNotice`.
 */
import type { hallBody } from '../../src/inputs/notices/notice'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import {
  buyPhone,
  isClosed,
  type NoticeBody,
  noticeFor,
  ownNotice,
  publish,
  reviewedNotices,
  type TradeNotice,
} from '../ledger/tradeNotices'

/** The phone is what others pay for. */
const shown = (notice: TradeNotice, { user, origin }: Pick<ErpCall, 'user' | 'origin'>) => ({
  ...only(notice, 'id', 'title', 'content', 'businessType', 'dataStatus', 'regionName', 'createTime'),
  ...only(notice, 'createUserId', 'storeId', 'viewCount', 'contactCount'),
  ...(notice.storeId === user.storeId && only(notice, 'contactPhone', 'approvalContent')),
  images: notice.images.replace(/(^|,)\//g, `$1${origin}/`),
})

export const QueryBusinessDemandForPageList: Action<ReturnType<typeof hallBody> & { pageIndex: number }> = call => {
  const { world, user, body } = call
  // The state in the body counts only when the caller searches his own store's notices; any other
  // search is held to state 1.
  const state = body.storeId === user.storeId ? body.dataStatus : 1
  // Each criterion has a value that lets everything through: '' for texts, 0 for the type, -1 for
  // the state. Closed notices are found under 9. Times are compared as text, so '9999' lies after
  // any of this era, and a region also finds the longer ids that begin with its own.
  const found = reviewedNotices(world).filter(
    notice =>
      notice.content.includes(body.wordKey) &&
      [0, notice.businessType].includes(body.businessType) &&
      [-1, isClosed(notice) ? 9 : notice.dataStatus].includes(state) &&
      ['', notice.storeId].includes(body.storeId) &&
      notice.regionId.startsWith(body.regionId) &&
      notice.createTime >= body.startDate &&
      notice.createTime <= (body.endDate || '9999'),
  )
  return page(
    found.map(notice => shown(notice, call)),
    body,
  )
}

export const QueryBusinessDemandById: Action = call => {
  const notice = noticeFor(call.world, call.user, call.body.id)
  if (call.body.isCumulative === true) notice.viewCount++
  return ok(shown(notice, call))
}

export const QueryBusinessDemandPhone: Action = ({ world, user, query }) => ok(buyPhone(world, user, query.get('Id')))

export const UpLoadFileAuths: Action = ({ world }) => {
  const AccessKeyId = world.newId('upload-key-')
  world.uploadKeys.set(AccessKeyId, 'erp/businessDemand/')
  return ok({
    AccessKeyId,
    accessKeySecret: 'demo-secret',
    SecurityToken: 'demo-token',
    region: 'demo',
    Bucket: 'demo-bucket',
  })
}

export const Add: Action<NoticeBody> = ({ world, user, body }) => {
  publish(world, user, body)
  return ok()
}

export const ERPUpdate: Action<NoticeBody & { id: string }> = ({ world, user, body }) => {
  // A changed notice starts over in state 0, with a new hand-in time and no verdict. These fields
  // are assigned after the body, so the body can't carry an old state over.
  Object.assign(ownNotice(world, user, body.id), body, { dataStatus: 0, handedIn: world.now(), approvalContent: '' })
  return ok()
}

export const ERPCloseBusinessDemand: Action = ({ world, user, body }) => {
  ownNotice(world, user, body.id).dataStatus = 9
  return ok()
}
