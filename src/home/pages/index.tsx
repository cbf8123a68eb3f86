/*
 * Draws the home page, or the tour in its place while a task with a findable start is running.
 * Index makes the groups from the stored menu, and Home divides them between the trade buttons and
 * the tiles, while the side menu gets them whole. Notices, reminders and the store record come in
 * through hooks and an effect, and their parts of the page stay away until there is something to
 * show.
 */
import { Badge } from 'antd-mobile'
import { AppOutline, AppstoreOutline, ScanningOutline, UnorderedListOutline, UserOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import { accountKeys } from '../../account/keys'
import type { MenuEntry, StoreRecord } from '../../account/records'
import { useHostCallback } from '../../core/host/host'
import { kept } from '../../core/keys'
import { open, reload } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { AppName } from '../../core/settings'
import { Banners } from '../adverts/Banners'
import { Splash } from '../adverts/Splash'
import { fillCaches } from '../caches'
import { HomeTiles } from '../menu/HomeTiles'
import { keptShortcuts } from '../menu/keptShortcuts'
import { MenuChoice } from '../menu/MenuTile'
import { type MenuGroup, menuGroups, shownShortcuts } from '../menu/menu'
import { SideMenu } from '../menu/SideMenu'
import { Services } from '../services/Services'
import { useHomeScan } from '../services/useHomeScan'
import { showsSales, useHomeAnswers } from '../today/answers'
import { NoticeStrip } from '../today/NoticeStrip'
import { OpenMoneyLines } from '../today/OpenMoneyLines'
import { ReminderDialog } from '../today/ReminderDialog'
import { LicenceReminder, ReminderLine } from '../today/ReminderLine'
import { useReminders } from '../today/reminders'
import { SalesSummary } from '../today/SalesSummary'
import { offerSmsNotice } from '../today/smsOffer'
import { HomeTour, TourOffer } from '../tour/HomeTour'
import { runningTask } from '../tour/runningTask'
import { taskStart } from '../tour/tour'
import '../home.css'
import { Tabs } from '../../ui/choices/Tabs'

export default function Index() {
  const tree = accountKeys.menuAllList.get() ?? []
  const groups = menuGroups(tree)
  // A running task alone is not enough: where taskStart finds no start for it in the user's
  // groups, the usual home page appears.
  const tourStart = taskStart(groups, runningTask())
  // As two components, only the chosen one is mounted, so none of Home's hooks and effects run
  // during the tour.
  return tourStart ? <HomeTour start={tourStart} /> : <Home tree={tree} groups={groups} />
}

function Home({ tree, groups }: { tree: MenuEntry[]; groups: MenuGroup[] }) {
  const user = kept.cookieUserInfo.get()
  // A sale and a purchase are one tap away, whatever the user keeps as tiles.
  const trade = ['R_ERP_1005', 'R_ERP_1004'].flatMap(id => groups.filter(group => group.id === id))
  // A trade button opens only the first entry of its group, so a group with more must also stand
  // among the tiles. With three entries it is in both places, with one it is only a button.
  // includes compares objects, which works because trade holds the very groups of this list.
  const others = groups.filter(group => group.entries.length > 1 || !trade.includes(group))
  // Where the kept tiles can't be read, the page goes on with none.
  const shortcuts = shownShortcuts(keptShortcuts() ?? [], tree)
  // Looked up in the user's own groups, so the sales summary can be opened only if his menu holds
  // this entry; otherwise onOpen is undefined.
  const report = groups.flatMap(group => group.entries).find(entry => entry.id === 'R_ERP_1006001')
  // The default list lets the length of notices be tested before an answer has come.
  const { sales, notices = [], hasUnread } = useHomeAnswers()
  const { reminders, current, tell, hide } = useReminders()
  const startScan = useHomeScan()
  const [store, setStore] = useState<StoreRecord>()
  const [sideMenu, setSideMenu] = useState(false)

  // The empty list of dependencies makes this run on mounting, not on each render. What fillCaches
  // yields becomes the store record, and the licence reminder waits for it.
  useEffect(() => {
    document.title = user?.storeName ?? AppName
    offerSmsNotice()
    fillCaches().then(setStore)
  }, [])
  // The host reaches reload by this name, so it can't be renamed here alone.
  useHostCallback('refreshHome', reload)

  // menuGroups drops empty groups, so each trade group has a first entry to lend its page, icon
  // and hint. The scan button appears only if useHomeScan gave a function. The foot's own tab
  // "index" is ignored, as this page is already open. Keyed by the reminder's id, the dialog is
  // mounted afresh for the next reminder and carries over no state.
  return (
    <div className="page home">
      <header className="page-head">
        <div className="home-head">
          <button type="button" aria-label="菜单" onClick={() => setSideMenu(true)}>
            <UnorderedListOutline />
          </button>
          <h1 className="clip">{user?.storeName}</h1>
          {startScan && (
            <button type="button" aria-label="扫一扫" onClick={startScan}>
              <ScanningOutline />
            </button>
          )}
        </div>
      </header>

      <main className="page-body">
        <div className="home-body">
          <div>
            <Banners />
            {showsSales() && <SalesSummary sales={sales} onOpen={report && (() => openAddress(report.approute))} />}
            <OpenMoneyLines />
            {notices.length > 0 && <NoticeStrip notices={notices} />}
            {reminders.map(({ id, title, ways: [way] }) => (
              <ReminderLine key={id} title={title} way={way} />
            ))}
            {store && <LicenceReminder store={store} />}
            <TourOffer />
            <Services />
          </div>
          <div>
            <div className="home-trade">
              {trade.map(({ id, name, entries: [first] }) => (
                <MenuChoice
                  key={id}
                  id={id}
                  name={name}
                  page={first.approute}
                  appicon={first.appicon}
                  hint={first.name}
                  onClick={() => openAddress(first.approute)}
                />
              ))}
            </div>
            <HomeTiles groups={others} shortcuts={shortcuts} />
          </div>
        </div>
      </main>

      <footer className="page-foot">
        <Tabs
          look="foot"
          tabs={[
            { value: 'index', label: '首页', icon: <AppOutline /> },
            { value: 'allMenu', label: '全部菜单', icon: <AppstoreOutline /> },
            {
              value: 'wode',
              label: '我的',
              icon: (
                <Badge content={hasUnread && Badge.dot} style={{ '--top': '4px' }}>
                  <UserOutline />
                </Badge>
              ),
            },
          ]}
          value="index"
          onChange={page => page !== 'index' && open(page)}
        />
      </footer>

      <Splash />
      {sideMenu && <SideMenu user={user} groups={groups} onClose={() => setSideMenu(false)} />}
      {current && (
        <ReminderDialog key={current.id} reminder={current} onTold={() => tell(current)} onHide={() => hide(current)} />
      )}
    </div>
  )
}
