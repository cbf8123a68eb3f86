import { Suspense, useEffect, useLayoutEffect, useState } from 'react'
import { host } from '../core/host/host'
import { kept } from '../core/keys'
import { useVisit } from '../core/navigation/address'
import { loading } from '../core/tell'
import { hasStore } from '../core/user'
import { BusyIndicator } from '../ui/BusyIndicator'
import { applyTheme } from '../ui/theme'
import { MissingPage } from './MissingPage'
import { PageBoundary } from './PageBoundary'
import { pages } from './pages'
import { afterPage, beforePage } from './start'

const withoutSignIn = ['login', 'storeRegister']

/** Without a session the sign-in page stands in for the others. It opens the shop too where the host keeps a sign-in. */
function pageFor(asked: string): string {
  if (withoutSignIn.includes(asked)) return asked
  if (!kept.token.get()) return 'login'
  // A user without a store has no home page yet.
  const startsAnew = host()?.GetLogin?.() || !hasStore(kept.cookieUserInfo.get())
  return asked || (startsAnew ? 'login' : 'index')
}

/** Shows the page of the address. Each visit is a page of its own, also on the way back. */
export function App() {
  const visit = useVisit()
  const page = pageFor(visit.page)
  const Page = pages.get(page) ?? MissingPage
  // Before anything is painted, and with each page: the one before may have chosen or cleared the theme.
  useLayoutEffect(applyTheme, [visit.key])
  return (
    <>
      <PageBoundary key={visit.key}>
        <Run effect={() => beforePage(page)} />
        <Suspense fallback={<PageOnItsWay />}>
          <Page />
          <Run effect={() => afterPage(page)} />
          <StartAtOnce />
        </Suspense>
      </PageBoundary>
      <BusyIndicator />
    </>
  )
}

/** Stands in for a page that must still be fetched. On a slow line an empty screen would look like a dead one. */
function PageOnItsWay() {
  useEffect(() => {
    let arrive = () => {}
    const begin = () => loading(new Promise<void>(resolve => (arrive = resolve)))
    const timer = setTimeout(begin, 300)
    return () => {
      clearTimeout(timer)
      arrive()
    }
  }, [])
  return null
}

/** Effects run in the order of the elements: this one before or after those of the page beside it. */
function Run({ effect }: { effect: () => void }) {
  useEffect(effect, [])
  return null
}

/**
 * Runs the effects of a page as soon as it is drawn. React would wait a moment where the page had to be fetched. If the
 * user left it in that moment, they would run on the next page, and write into what belongs to that. An update during
 * layout makes React run them at once.
 */
function StartAtOnce() {
  const [, update] = useState(false)
  useLayoutEffect(() => update(true), [])
  return null
}
