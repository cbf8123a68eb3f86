import { SearchBar } from 'antd-mobile'
import { ScanningOutline, SearchOutline } from 'antd-mobile-icons'
import { scan, useHostCallback } from '../core/host'
import { cutToAddress } from './scan'
import './GoodsSearchBar.css'

interface Props {
  text: string
  onChange(text: string): void
  /** Submitted from the keyboard or by the icon, or scanned. */
  onSearch(text: string): void
  placeholder?: string
  /** What a scan does; it searches for the scanned text unless given. */
  onScan?(code: string, text: string): void
}

/** The search field of goods lists, with the scanner beside it. */
export function GoodsSearchBar({ text, onChange, onSearch, placeholder = '输入货品名称/条形码查找', onScan }: Props) {
  useHostCallback('getcode', (code, scanned = code) => {
    const address = cutToAddress(scanned)
    if (onScan) return onScan(code, address)
    onChange(address)
    onSearch(address)
  })
  return (
    <div className="goods-search">
      <SearchBar
        value={text}
        onChange={onChange}
        onSearch={onSearch}
        placeholder={placeholder}
        searchIcon={<SearchOutline aria-label="搜索" onClick={() => onSearch(text)} />}
        style={{ '--height': '44px' }}
      />
      <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
        <ScanningOutline />
      </button>
    </div>
  )
}
