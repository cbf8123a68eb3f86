/*
 * Shows one notice and offers the acts that suit the reader. The id in the address drives the
 * page: it fetches the record, passes it down to the body and the foot, and serves for sharing
 * without waiting for the record. Whether the reader is the publisher is worked out in both
 * children from the same record, so the text and the buttons agree. Calling and closing run
 * through the submit hook, while editing only opens another page with the id.
 */
import { Button } from 'antd-mobile'
import { PlayOutline } from 'antd-mobile-icons'
import { host } from '../../core/host/host'
import { getUrlParam, open } from '../../core/navigation/address'
import { noticeShareUrl } from '../../core/settings'
import { confirm, success, toast } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { showMedium } from '../MediaPicker'
import { coverOf, mediaOf } from '../notices/media'
import { NoticeLine } from '../notices/NoticeLine'
import { CLOSED, detailStates, stateOf } from '../notices/notice'
import { ask, fail, getNotice, isPublisher, noticeUrl, toOwnNotices } from '../notices/requests'
import { revealPhone } from '../notices/revealPhone'
import { Reading } from '../Reading'
import type { BusinessDemandRecord } from '../records'
import '../notices/notices.css'

const NO_ID = '缺少商机编号'

function shareOpportunity(id: string | null) {
  const bridge = host()
  // The id is tested before the bridge, so an address without one gets its own message even where
  // sharing is not supported either.
  if (!id) return toast(NO_ID)
  // The optional chaining covers two cases at once: no host at all, and a host that lacks this
  // function.
  if (!bridge?.WxShareSomething) return toast('当前环境暂不支持分享')
  // Encoding keeps the id within one path segment: "a/b" becomes "a%2Fb" and adds no further level
  // to the link.
  const link = `${noticeShareUrl}/businessOpportunity/${encodeURIComponent(id)}`
  bridge.WxShareSomething(link, '商机分享', '点击链接查看商机详情')
}

async function closeOpportunity({ id }: BusinessDemandRecord) {
  // Nothing has been sent at this point, so declining leaves the notice as it was.
  if (!(await confirm('关闭后该商机将不再展示，确定关闭吗？', { title: '关闭商机', ok: '确定关闭' }))) return
  // The success message and the way back wait for this request; if it rejects, neither is reached
  // and the reader stays on the notice.
  await ask({ url: noticeUrl('ERPCloseBusinessDemand'), data: { id }, loading: 'covered' }, '关闭失败，请稍后重试')
  success('关闭成功')
  toOwnNotices()
}

/** One notice. Whoever published it may edit and close it; all others, his colleagues too, are offered its phone. */
export default function NoticePage() {
  const id = getUrlParam('id')
  // The id is spread in last, so the one from the address wins over an id in the answer; closing
  // and editing later read it from the record.
  const { answer: notice, ...loading } = useAnswer(async () =>
    id ? { ...(await getNotice(id, true, '详情加载失败')), id } : fail(NO_ID),
  )
  // Without an id the body is drawn from an empty record, with counts of 0 and the text for
  // missing details. With an id but no record yet, the loading state is shown instead. The foot
  // needs a real record in either case.
  return (
    <Page
      title="商机详情"
      actions={<TitleButton onClick={() => shareOpportunity(id)}>分享</TitleButton>}
      foot={notice && <Actions notice={notice} />}
    >
      {notice || !id ? <Notice notice={notice ?? {}} /> : <MissingRecord loading={loading} />}
    </Page>
  )
}

function Notice({ notice }: { notice: BusinessDemandRecord }) {
  const isOwn = isPublisher(notice)
  // Only the publisher gets to see the reason for a refusal. Trimming turns a reason of mere
  // blanks into an empty string, which hides the line.
  const refusal = isOwn && notice.approvalContent?.trim()
  const media = mediaOf(notice.images)
  return (
    <Reading>
      <div className="card chapter">
        <p className="soft">
          总浏览数：{notice.viewCount ?? 0}　总联系数：{notice.contactCount ?? 0}
        </p>
        {refusal && <p className="notice-refusal">审核失败原因：{refusal}</p>}
        <p>{notice.content || '暂无详情'}</p>
        <div className="notice-media">
          {media.map((medium, place) => (
            <button key={place} type="button" className="media-cell" onClick={() => showMedium(medium, media)}>
              <img src={coverOf(medium)} alt={medium.isVideo ? '视频' : '图片'} />
              {medium.isVideo && (
                <span className="picture-sign">
                  <PlayOutline />
                </span>
              )}
            </button>
          ))}
        </div>
        <NoticeLine notice={notice} states={isOwn ? detailStates : undefined} />
      </div>
    </Reading>
  )
}

function Actions({ notice }: { notice: BusinessDemandRecord }) {
  // The hook stands before the early returns because React needs the same hooks in the same order
  // at each render.
  const { submit } = useSubmit()
  if (!isPublisher(notice))
    return (
      <div className="page-buttons">
        <Button color="primary" onClick={() => void submit(() => revealPhone(notice))}>
          打电话
        </Button>
      </div>
    )
  // A closed notice leaves its publisher no buttons, so it can be neither closed again nor edited
  // from here.
  if (stateOf(notice) === CLOSED) return null
  return (
    <div className="page-buttons">
      <Button color="danger" fill="outline" onClick={() => void submit(() => closeOpportunity(notice))}>
        关闭
      </Button>
      <Button color="primary" onClick={() => open('home_businessOpportunity_publish', { id: notice.id })}>
        编辑
      </Button>
    </div>
  )
}
