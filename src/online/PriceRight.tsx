import { type ReactNode, useState } from 'react'
import { getPermissions } from '../account/branches'
import { getUrlParam, keepArguments } from '../core/navigation/address'
import { Page } from '../ui/Page'
import { useLoading } from '../ui/useLoading'

/**
 * Around a document that was opened with its prices hidden. The page before may not have heard of the store's rights yet,
 * so they are asked for again before the document shows or prints anything. Without an answer the prices stay hidden.
 */
export function PriceRight({ title, children }: { title: string; children: ReactNode }) {
  const [wasHidden] = useState(() => getUrlParam('hiddenPrice') !== null)
  const { phase } = useLoading(async () => {
    if (wasHidden && (await getPermissions())('isGoodsState')) keepArguments({ hiddenPrice: undefined })
  })
  return wasHidden && phase === 'loading' ? <Page title={title}>{null}</Page> : children
}
