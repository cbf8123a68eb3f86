import DOMPurify from 'dompurify'
import { type MouseEvent, useMemo } from 'react'
import { openAddress } from '../core/navigation/openAddress'
import './RichText.css'

/** Scripts, handlers, frames and script addresses go by themselves. Sheets and classes would restyle the shop, forms pass for it. */
const rules = {
  USE_PROFILES: { html: true },
  FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog', 'map', 'area'],
  FORBID_ATTR: ['class', 'id', 'name'],
}

/** Formatted text from a server, cleaned. Its links open as every outside address does: never in the shop's own web view. */
export function RichText({ html }: { html?: string | null }) {
  const __html = useMemo(() => DOMPurify.sanitize(html ?? '', rules), [html])
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned above; the one place where outside text is markup
  return <div className="rich-text" onClick={followLink} dangerouslySetInnerHTML={{ __html }} />
}

function followLink(event: MouseEvent) {
  const link = (event.target as Element).closest('a')
  if (!link) return
  event.preventDefault()
  openAddress(link.getAttribute('href') ?? '')
}
