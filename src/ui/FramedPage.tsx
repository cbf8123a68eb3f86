import { EmptyPicture } from './EmptyPicture'
import { RetryButton } from './lists/Rows'
import { Page } from './Page'
import { useAnswer } from './useAnswer'
import './FramedPage.css'

interface Props {
  title: string
  /** The site's address, with whatever credential it takes; nothing where there is none to show. Tells its own failures. */
  address(): Promise<string | undefined> | string | undefined
  onBack?(): void
}

/** A partner's site below our title. It can neither reach the shop's keys and host nor lead the web view away. */
export function FramedPage({ title, address, onBack }: Props) {
  const { answer: site, phase, load } = useAnswer(async () => webAddress(await address()))
  return (
    <Page title={title} onBack={onBack}>
      {site && <iframe className="partner-site" title={title} src={site.href} sandbox={sandboxOf(site)} />}
      {phase === 'failed' && <RetryButton onClick={load} />}
      {phase === 'loaded' && !site && <EmptyPicture />}
    </Page>
  )
}

function webAddress(address?: string): URL | undefined {
  const site = address ? new URL(address, location.href) : undefined
  return site && /^https?:$/.test(site.protocol) ? site : undefined
}

/** A site keeps its origin for its cookies and stores, unless that is ours. */
const sandboxOf = (site: URL) =>
  `allow-scripts allow-forms allow-modals${site.origin === location.origin ? '' : ' allow-same-origin'}`
