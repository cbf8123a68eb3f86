import { Button } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { scan, useHostCallback } from '../core/host'
import { cutToAddress } from './scan'

/** Opens the scanner; a code that was read is handed on as the text to search for. */
export function ScanButton({ onScan }: { onScan(text: string): void }) {
  useHostCallback('getcode', (code, text = code) => onScan(cutToAddress(text)))
  return (
    <Button size="small" aria-label="扫码" onClick={() => void scan()}>
      <ScanningOutline fontSize={20} />
    </Button>
  )
}
