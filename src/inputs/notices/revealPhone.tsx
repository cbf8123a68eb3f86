/*
 * Takes the user from a tap to a call in two questions. The points are looked up first so that the
 * first question can show them beside the price; only a yes sends the request that costs points.
 * The second question shows the number and offers to dial it.
 */
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { confirm, toast } from '../../core/tell'
import { Link } from '../Reading'
import type { BusinessDemandRecord } from '../records'
import { dialled } from './notice'
import { ask, noticeUrl } from './requests'

const FAILED = '联系电话查询失败'

/** Shows a notice's phone. The server takes the store's points for it, and decides whether there are enough. */
export async function revealPhone({ id, title, content }: BusinessDemandRecord) {
  if (!id) return
  // A failed lookup throws here, before anything has been spent.
  const points = await ask({ url: '/Api/Store/GetScore' }, '积分查询失败，请稍后重试', '积分查询中...')
  const question = (
    <>
      <div>查看商机的联系电话将花费您15积分，您确定要立即联系TA吗？</div>
      <div>
        您当前积分为{Number(points.data) || 0}积分 <Link onClick={() => open('recharge')}>去充值</Link>
      </div>
    </>
  )
  if (!(await confirm(question))) return

  const { data, msg } = await book({
    name: '联系电话的积分扣除',
    url: noticeUrl(`QueryBusinessDemandPhone?Id=${encodeURIComponent(id)}`),
    row: id,
    partner: (title || content)?.slice(0, 20),
    lostMsg: FAILED,
    // `ask` supplies the failure text and keeps the page covered while the number is fetched.
    via: request => ask(request, FAILED, '查询中...'),
  })
  // A request can succeed without a number; then the server's message is shown, or a general one.
  // The question shows the phone as it was typed, and only the dialler gets the shortened form.
  const phone = String(data ?? '').trim()
  if (!phone) toast(msg || '暂无联系电话')
  else if (await confirm(phone, { title: '联系电话', ok: '拨打', cancel: '关闭' })) callPhone(dialled(phone))
}

function callPhone(number: string) {
  // The host's own dialler comes first; elsewhere a `tel:` address hands the number to the system.
  const bridge = host()
  if (bridge?.phoneCall) bridge.phoneCall(number)
  else location.href = `tel:${number}`
}
