import { Badge } from 'antd-mobile'
import { FilterOutline, ScanningOutline } from 'antd-mobile-icons'
import type { ComponentProps } from 'react'
import { scan, useHostCallback } from '../core/host'
import { SearchLine } from '../ui/SearchLine'

interface Props extends Omit<ComponentProps<typeof SearchLine>, 'placeholder'> {
  placeholder?: string
  /** The code as it was read, and the host's text of it. */
  onScan(code: string, text: string): void
  filter?: { isInForce: boolean; open(): void }
}

/** The head of a picker: search, scanner and filter. Its children stand below on a phone, beside it at a counter. */
export function PickerSearch({ placeholder = '输入货品名称/条形码查找', onScan, filter, children, ...search }: Props) {
  useHostCallback('getcode', (code, text = code) => void onScan(code, text))
  return (
    <div className="search-head">
      <SearchLine placeholder={placeholder} {...search}>
        <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
          <ScanningOutline />
        </button>
        {filter && (
          <button type="button" className="icon-button" aria-label="筛选" onClick={filter.open}>
            <Badge content={filter.isInForce ? Badge.dot : null}>
              <FilterOutline />
            </Badge>
          </button>
        )}
      </SearchLine>
      {children}
    </div>
  )
}
