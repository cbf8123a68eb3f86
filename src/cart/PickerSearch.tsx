import { type ComponentProps, useEffect, useRef } from 'react'
import { useHostCallback } from '../core/host/host'
import { ScanButton } from '../ui/buttons'
import { SearchLine } from '../ui/lists/SearchLine'
import type { Loading } from '../ui/useLoading'
import { takeWaitingScans } from './useOrderScan'

interface Props extends Omit<ComponentProps<typeof SearchLine>, 'placeholder' | 'onScan'> {
  placeholder?: string
  /** Where only loaded rows can be found: what is scanned before they have come waits for them. */
  loading?: Loading
  /** The code as it was read, and the host's text of it. */
  onScan(code: string, text: string): void
}

/** The head of a picker: search and scanner. Its filter stands below on a phone, beside it at a counter. */
export function PickerSearch({ placeholder = '输入货品名称/条形码查找', loading, onScan, children, ...search }: Props) {
  const isReady = !loading || loading.phase === 'loaded'
  const early = useRef<[code: string, text: string][]>([])
  useEffect(() => void early.current.push(...takeWaitingScans()), [])
  useEffect(() => {
    if (isReady) for (const scan of early.current.splice(0)) onScan(...scan)
  }, [isReady])

  function take(code: string, text = code) {
    if (isReady) onScan(code, text)
    else early.current.push([code, text])
  }
  useHostCallback('getcode', take)
  return (
    <div className="search-head">
      <SearchLine placeholder={placeholder} {...search} onScan={take}>
        <ScanButton />
      </SearchLine>
      {children}
    </div>
  )
}
