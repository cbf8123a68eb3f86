import { type ComponentType, lazy, Suspense } from 'react'
import { useVisit } from '../core/address'
import { kept } from '../core/keys'
import { BusyIndicator } from '../ui/BusyIndicator'
import { MissingPage } from './MissingPage'
import { PageBoundary } from './PageBoundary'

/** Every file `<area>/pages/<page>.tsx` is a page, loaded when it is opened. */
const files = import.meta.glob<{ default: ComponentType }>('../*/pages/*.tsx')

const pages = new Map(
  Object.entries(files).map(([path, load]) => [path.replace(/^.*\/|\.tsx$/g, ''), lazy(load)] as const),
)

/** Shows the page of the address. Each visit is a page of its own, also on the way back. */
export function App() {
  const visit = useVisit()
  const page = kept.token.get() ? visit.page || 'index' : 'login'
  const Page = pages.get(page) ?? MissingPage
  return (
    <>
      <PageBoundary key={visit.key}>
        <Suspense fallback={null}>
          <Page />
        </Suspense>
      </PageBoundary>
      <BusyIndicator />
    </>
  )
}
