/*
 * Puts together the user's own page from the kept user, the menu rights, the kind of project, the
 * region and the host. Everything is worked out anew at each render: a condition that fails leaves
 * a falsy value where its entry would stand. Many rows open a page through leadsTo, while the
 * others share the app, show an agreement or turn to the host, and the button at the end signs out
 * after a question.
 */
import { Button } from 'antd-mobile'
import { UserCircleOutline } from 'antd-mobile-icons'
import { showAgreement } from '../../account/agreements'
import { accountKeys } from '../../account/keys'
import { host } from '../../core/host/host'
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { wait } from '../../core/navigation/visit'
import { signOut } from '../../core/session'
import { AppName, filingLookupUrl, isProjectVk } from '../../core/settings'
import { choose, confirm, loading } from '../../core/tell'
import { getStoreScore } from '../../members/points/storeScore'
import { Entries, type Entry, EntryLine } from '../../ui/Entries'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { isShowFilingButton } from '../filing'
import { Supervision } from '../settings/Supervision'
import './wode.css'

/** The province whose regulator tells each store's status. */
const SUPERVISED_REGION = '86-44'

/**
 * Builds an entry from its label, the page to open and what is shown beside it. The extra may be
 * false, as it is for the wallet while no score is known.
 */
const leadsTo = (label: string, page: string, extra?: Entry[2]): Entry => [label, () => open(page), extra]

/**
 * Tells whether the kept menu has an entry with this id at its top level. With no menu kept the
 * answer is no, so the rows that depend on it stay away.
 */
const menuHas = (topId: string) => (accountKeys.menuAllList.get() ?? []).some(({ id }) => id === topId)

async function share() {
  const way = await choose(`把${AppName}推荐给朋友`, '分享', ['微信好友', '朋友圈'])
  // The host is told 1 for friends and 2 for the other choice. A sheet closed without a choice
  // shares nothing.
  if (way) host()?.WxShare?.(way === '微信好友' ? 1 : 2)
}

/** The host says nothing of how it went; the indicator only shows that the tap was taken. */
function update() {
  // The wait is not awaited, so the host is called at once while the indicator still shows.
  loading(wait(500))
  host()?.updateApk?.()
}

/**
 * Signing out follows only a confirmed question.
 */
async function leave() {
  if (await confirm('确定退出登录？', { title: '退出' })) signOut()
}

/** The last tab of the home page: the store's own pages, the terms, and the way out. */
export default function MyPage() {
  const user = kept.cookieUserInfo.get()
  // Rows that need the host are left out without one. That guard is also what lets the version row
  // call getAppVersion directly.
  const bridge = host()
  const isStandard = !isProjectVk
  // Looks for the province's code in the kept region: '86-44-01' contains it, '86-33-01' does not,
  // and a region that is not kept counts as ''. The result decides both the title of the
  // supervision row and whether the store's status is shown in it.
  const isSupervised = isStandard && (kept.regionId.get() ?? '').includes(SUPERVISED_REGION)
  // Undefined until the answer is there. The wallet row compares with undefined and not for truth,
  // so a score of 0 is shown as well.
  const score = useAnswer(getStoreScore).answer

  return (
    <Page title="我的" onBack={() => replace('index')}>
      <div className="card entries">
        <EntryLine
          sign={<UserCircleOutline className="account-picture" />}
          hint={user?.userName}
          onClick={() => open('wodexinxi')}
        >
          {user?.storeName}
        </EntryLine>
        {isProjectVk && <EntryLine extra={score}>农资店积分</EntryLine>}
      </div>
      <Entries
        entries={[
          isStandard && leadsTo('我的钱包', 'myWallet', score !== undefined && `本店积分 ${score}`),
          menuHas('R_ERP_1013') && leadsTo('充值', 'chongzhi'),
          menuHas('R_ERP_1015') && leadsTo('设置', 'shezhi'),
          leadsTo('更换主题', 'changeTheme'),
          isStandard && leadsTo('功能开关', 'peripheryStoreDetail'),
        ]}
      />
      <Entries
        entries={[
          isSupervised || isProjectVk
            ? leadsTo('监管状态', 'fengxianpinggu', isSupervised && <Supervision />)
            : leadsTo('监管风险评估', 'fengxianpinggu'),
          leadsTo('电子台账', 'dianzitaizhang'),
          isStandard && leadsTo('台账查询', 'reportDetails'),
          isShowFilingButton() && leadsTo('互联网经营信息备案', 'filingInfo'),
        ]}
      />
      <Entries
        entries={[
          leadsTo('我的通知', 'xiaoxi_xx_list'),
          isStandard && leadsTo('我的消息', 'messageCenter'),
          menuHas('R_ERP_1016') && leadsTo('质量反馈', 'zhiliangfankui'),
          isStandard && ['分享', share],
        ]}
      />
      <Entries
        entries={[
          ['用户服务协议', () => showAgreement('用户服务协议')],
          ['隐私政策', () => showAgreement('隐私政策')],
          !!bridge && ['网站备案查询', () => openAddress(filingLookupUrl, { inBrowser: true })],
          !!bridge && ['检查更新', update, `当前版本 ${bridge.getAppVersion()}`],
        ]}
      />
      <Button className="account-leave" onClick={leave}>
        退出登录
      </Button>
    </Page>
  )
}
