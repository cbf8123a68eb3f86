import { host, useHostCallback } from '../../core/host/host'
import { ScanButton as ScannerKey } from '../../ui/buttons'
import { cutToAddress } from './scan'

/** Opens the scanner, where there is one; hands on the text to search for, and the code as it was read. */
export function ScanButton({ onScan }: { onScan(text: string, code: string): void }) {
  useHostCallback('getcode', (code, text = code) => onScan(cutToAddress(text), code))
  return host() ? <ScannerKey /> : null
}
