import { Button } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { host, scan, useHostCallback } from '../../core/host'
import { cutToAddress } from './scan'

/** Opens the scanner, where there is one; hands on the text to search for, and the code as it was read. */
export function ScanButton({ onScan }: { onScan(text: string, code: string): void }) {
  useHostCallback('getcode', (code, text = code) => onScan(cutToAddress(text), code))
  if (!host()) return null
  return (
    <Button size="small" aria-label="扫码" onClick={() => void scan()}>
      <ScanningOutline fontSize={20} />
    </Button>
  )
}
