import { useState } from 'react'
import { useDocument } from '../detail/useDocument'
import { documentKeys, returnDrafts } from '../keys'
import type { SaleDocumentInfo } from '../records'
import { saleInfoPath } from '../sales/saleActions'
import { ownLines, type ReturnLine, returnables } from './returnLines'

function forgetTyped() {
  for (const draft of [returnDrafts.saleReturnTyped, returnDrafts.saleReturnTime]) draft('').remove()
}

/** The sale that the page's `id` names, and what comes back from it: the lines that picker and confirmation hand each other. */
export function useReturn() {
  const { lingshowgoods } = documentKeys
  const [lines, show] = useState(() => lingshowgoods.get() ?? [])

  function setLines(next: ReturnLine[]) {
    if (next.length === 0) forgetTyped()
    lingshowgoods.set(next)
    show(next)
  }

  function forget() {
    forgetTyped()
    lingshowgoods.remove()
    show([])
  }

  const sale = useDocument<SaleDocumentInfo>(saleInfoPath, {
    onLoad(info) {
      const stored = lingshowgoods.get()
      if (stored) setLines(ownLines(stored, returnables(info)))
    },
  })
  return { sale, sold: sale.info ? returnables(sale.info) : [], lines, setLines, forget }
}
