import { type ComponentProps, useEffect, useRef, useState } from 'react'
import { useHostCallback } from '../core/host/host'
import { untilFree } from '../core/input/keyboard'
import { getUrlParam } from '../core/navigation/address'
import { ScanButton } from '../ui/buttons'
import { SearchLine } from '../ui/lists/SearchLine'
import type { Loading } from '../ui/useLoading'
import { takeWaitingScans } from './useOrderScan'

interface Props extends Omit<ComponentProps<typeof SearchLine>, 'placeholder'> {
  placeholder?: string
  /** Where only loaded rows can be found: what is scanned before they have come waits for them. */
  loading?: Loading
  /** The code as it was read, and the host's text of it; `isFurther` when it was read at the last page of the order, or just after. */
  onScan(code: string, text: string, isFurther?: boolean): void
}

/** The head of a picker: search and scanner. Its filter stands below on a phone, beside it at a counter. */
export function PickerSearch({ placeholder = '输入货品名称/条形码查找', loading, onScan, children, ...search }: Props) {
  const isReady = !loading || loading.phase === 'loaded'
  // A code from the last page has led here. It may leave the address while its goods is still being asked for.
  const [isFromLastPage] = useState(() => getUrlParam('rgNum') !== null)
  const early = useRef<[code: string, text: string, isFurther?: boolean][]>([])
  useEffect(() => {
    for (const [code, text] of takeWaitingScans()) early.current.push([code, text, true])
  }, [])
  useEffect(() => {
    if (isReady) for (const scan of early.current.splice(0)) onScan(...scan)
  }, [isReady])

  /** As the page is by then: its rows may come while a scan waits for it. */
  const handOn = useRef<(code: string, text: string) => void>()
  handOn.current = (code, text) => {
    if (isReady) onScan(code, text)
    else early.current.push([code, text, isFromLastPage])
  }
  async function take(code: string, text = code) {
    await untilFree()
    handOn.current!(code, text)
  }
  useHostCallback('getcode', take)
  return (
    <div className="search-head">
      <SearchLine placeholder={placeholder} {...search}>
        <ScanButton />
      </SearchLine>
      {children}
    </div>
  )
}
