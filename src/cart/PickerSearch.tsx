import { ScanningOutline } from 'antd-mobile-icons'
import type { ComponentProps } from 'react'
import { scan, useHostCallback } from '../core/host'
import { SearchLine } from '../ui/SearchLine'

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
        <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
          <ScanningOutline />
        </button>
      </SearchLine>
      {children}
    </div>
  )
}
