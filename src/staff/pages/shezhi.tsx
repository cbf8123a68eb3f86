/*
 * The settings menu: its rows open further pages, call the host or ask for confirmation before
 * they act. Three rows depend on rights found under one menu id, namely the parameters, the
 * receipt settings and the system reset; the others are there for everyone who gets here. The way
 * back replaces this page with wode.
 */
import { childIds } from '../../account/menu'
import { callHotline, host } from '../../core/host/host'
import { open, replace } from '../../core/navigation/address'
import { clearCache } from '../../core/session'
import { serviceHotline } from '../../core/settings'
import { confirm } from '../../core/tell'
import { Entries, EntryLine } from '../../ui/Entries'
import { Page } from '../../ui/Page'

/**
 * Nothing is cleared unless the question is answered with yes.
 */
async function clear() {
  if (await confirm('将清除所有缓存信息。', { title: '清除缓存', destroys: true })) clearCache()
}

/** The service's staff cancel an account; the shop only puts the call through. */
async function cancelAccount() {
  // The number is shown in the text because the user may want to dial it by hand; callHotline runs
  // only on consent.
  const text = `申请注销账号请联系客服电话：${serviceHotline}，五个工作日内可完成账号注销`
  if (await confirm(text, { ok: '联系客服' })) callHotline()
}

/**
 * A right that is missing leaves false in the list of entries, in the place of the row. The reset
 * stands apart in a card of its own, so its right decides over the whole card.
 */
export default function Settings() {
  const permitted = childIds('R_ERP_1015')
  return (
    <Page title="设置" onBack={() => replace('wode')}>
      <Entries
        entries={[
          permitted.includes('R_ERP_1015004') && ['参数配置', () => open('systemConfig')],
          permitted.includes('R_ERP_1015003') && ['小票设置', () => open('xiaopiao')],
          ['蓝牙打印机', () => open('blueTooth')],
          ['打开小程序', () => host()?.OpenWxSmallApp?.()],
        ]}
      />
      <Entries
        entries={[
          ['账号绑定', () => open('bindAccount')],
          ['修改密码', () => open('xiugaimima')],
          ['修改手机', () => open('xiugaishouji')],
        ]}
      />
      <Entries
        entries={[
          ['清除缓存', clear],
          ['注销账号', cancelAccount],
        ]}
      />
      {permitted.includes('R_ERP_1015002') && (
        <div className="card entries">
          <EntryLine onClick={() => open('xitongchongzhi')}>
            <span className="alarm">系统重置</span>
          </EntryLine>
        </div>
      )}
    </Page>
  )
}
