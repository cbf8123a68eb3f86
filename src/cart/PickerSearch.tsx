import type { ComponentProps } from 'react'
import { useHostCallback } from '../core/host/host'
import { ScanButton } from '../ui/buttons'
import { SearchLine } from '../ui/lists/SearchLine'

interface Props extends Omit<ComponentProps<typeof SearchLine>, 'placeholder'> {
  placeholder?: string
  /** The code as it was read, and the host's text of it. */
  onScan(code: string, text: string): void
}

/** The head of a picker: search and scanner. Its filter stands below on a phone, beside it at a counter. */
export function PickerSearch({ placeholder = '输入货品名称/条形码查找', onScan, children, ...search }: Props) {
  useHostCallback('getcode', (code, text = code) => void onScan(code, text))
  return (
    <div className="search-head">
      <SearchLine placeholder={placeholder} {...search}>
        <ScanButton />
      </SearchLine>
      {children}
    </div>
  )
}
