import { Badge, TabBar } from 'antd-mobile'
import {
  AppOutline,
  AppstoreOutline,
  RightOutline,
  ScanningOutline,
  UnorderedListOutline,
  UserOutline,
} from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import type { ShortcutEntry } from '../../account/records'
import { open, reload } from '../../core/address'
import { host, scan, useHostCallback } from '../../core/host'
import { kept, menuList } from '../../core/keys'
import { openAddress } from '../../core/openAddress'
import { $http } from '../../core/server'
import { AppName } from '../../core/settings'
import { Collectors } from '../../core/usage'
import { showsSales, useHomeAnswers } from '../answers'
import { fillCaches } from '../caches'
import { MenuIcon, MenuTile } from '../MenuTile'
import { menuGroups, shownShortcuts } from '../menu'
import { NoticeStrip } from '../NoticeStrip'
import { openEntry } from '../openEntry'
import { ReminderDialog } from '../ReminderDialog'
import { useReminders } from '../reminders'
import { SalesSummary } from '../SalesSummary'
import { MenuGroups, SideMenu } from '../SideMenu'
import { readHomeScan } from '../scan'
import '../home.css'

export default function Home() {
  const user = kept.cookieUserInfo.get()
  const tree = kept.menuAllList.get() ?? []
  const groups = menuGroups(tree)
  // A sale and a purchase are one tap away, whatever the user keeps as tiles.
  const trade = ['R_ERP_1005', 'R_ERP_1004'].flatMap(id => groups.filter(group => group.id === id))
  const others = groups.filter(group => group.entries.length > 1 || !trade.includes(group))
  const shortcuts = shownShortcuts(keptShortcuts(), tree)
  const report = groups.flatMap(group => group.entries).find(entry => entry.id === 'R_ERP_1006001')
  const { sales, notices = [], hasUnread } = useHomeAnswers()
  const { reminders, current, tell, hide } = useReminders()
  const [sideMenu, setSideMenu] = useState(false)

  useEffect(() => {
    document.title = user?.storeName ?? AppName
    fillCaches()
  }, [])
  useHostCallback('refreshHome', reload)
  useHostCallback('homeScanCallback', code => code && open('home_query_scan', { code }))
  useHostCallback('getcode', (code, text = code) => followScan(text))

  return (
    <div className="page home">
      <header className="page-head">
        <div className="home-head">
          <button type="button" aria-label="菜单" onClick={() => setSideMenu(true)}>
            <UnorderedListOutline />
          </button>
          <h1 className="clip">{user?.storeName}</h1>
          {host() && (
            <button type="button" aria-label="扫一扫" onClick={startScan}>
              <ScanningOutline />
            </button>
          )}
        </div>
      </header>

      <main className="page-body">
        <div className="home-body">
          <div>
            {showsSales() && <SalesSummary sales={sales} onOpen={report && (() => openEntry(report))} />}
            <div className="home-trade">
              {trade.map(({ id, name, entries: [first] }) => (
                <button key={id} type="button" className="home-choice card" onClick={() => openEntry(first)}>
                  <MenuIcon id={id} />
                  <span>
                    <strong>{name}</strong>
                    <span className="soft">{first.name}</span>
                  </span>
                </button>
              ))}
            </div>
            {notices.length > 0 && <NoticeStrip notices={notices} />}
            {reminders.map(({ id, title, ways: [way] }) => (
              <button key={id} type="button" className="home-reminder card" onClick={way.go}>
                {title}
                <span>
                  {way.text}
                  <RightOutline />
                </span>
              </button>
            ))}
          </div>
          {shortcuts.length > 0 ? (
            <section className="menu-tiles card">
              {shortcuts.map(({ dataId, name, targetUrl }) => (
                <MenuTile key={dataId} id={dataId} name={name} onClick={() => openAddress(targetUrl)} />
              ))}
              <MenuTile id="addMenu" name="常用菜单" onClick={() => open('menuManager')} />
            </section>
          ) : (
            <div className="menu-groups">
              <MenuGroups groups={others} />
              <button type="button" className="home-choice card" onClick={() => open('menuManager')}>
                <MenuIcon id="addMenu" />
                <span>
                  <strong>常用菜单</strong>
                  <span className="soft">把每天用的功能放到首页</span>
                </span>
              </button>
            </div>
          )}
        </div>
      </main>

      <footer className="page-foot">
        <TabBar activeKey="index" onChange={page => page !== 'index' && open(page)}>
          <TabBar.Item key="index" title="首页" icon={<AppOutline />} />
          <TabBar.Item key="allMenu" title="全部菜单" icon={<AppstoreOutline />} />
          <TabBar.Item key="wode" title="我的" icon={<UserOutline />} badge={hasUnread ? Badge.dot : undefined} />
        </TabBar>
      </footer>

      <SideMenu visible={sideMenu} user={user} groups={groups} onClose={() => setSideMenu(false)} />
      {current && (
        <ReminderDialog key={current.id} reminder={current} onTold={() => tell(current)} onHide={() => hide(current)} />
      )}
    </div>
  )
}

/** The host keeps the user's tiles; without one they are in the store. */
function keptShortcuts(): ShortcutEntry[] {
  const inHost = host()?.GetAllMenu?.()
  return inHost ? JSON.parse(inHost) : (menuList(kept.userId.get() ?? '').get() ?? [])
}

function startScan() {
  Collectors.send('e_btn_query_ScanPesticides', 'index')
  const bridge = host()
  if (bridge?.homeScan) bridge.homeScan()
  else scan()
}

/** What came from the scanner that other pages use too. */
function followScan(text: string) {
  const meant = readHomeScan(text)
  if (!meant) return
  if ('traceCode' in meant) return open('packWasteTrace', { id: meant.traceCode })
  openAddress(meant.address)
  $http({
    url: '/Api/GoodsBase/AddSearchLog',
    data: { qrCode: meant.address, searchSourceType: 2 },
    showMsg: false,
    outlivesPage: true,
  })
}
