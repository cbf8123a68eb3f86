import { useState } from 'react'
import { useDocument } from '../detail/useDocument'
import { documentKeys } from '../keys'
import type { SaleDocumentInfo } from '../records'
import { saleInfoPath } from '../sales/saleActions'
import { ownLines, type ReturnLine, returnables } from './returnLines'

/** The sale that the page's `id` names, and what comes back from it: the lines that picker and confirmation hand each other. */
export function useReturn() {
  const { lingshowgoods } = documentKeys
  const [lines, show] = useState(() => lingshowgoods.get() ?? [])

  function setLines(next: ReturnLine[]) {
    lingshowgoods.set(next)
    show(next)
  }

  function forget() {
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
