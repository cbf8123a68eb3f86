import { useEffect, useState } from 'react'
import { device, host } from '../core/host/host'
import type { Entry } from '../core/storage/keyForms'

/** Devices that print without asking begin with the switch on; outside the host nothing is kept. */
function initially(remembered: Entry<boolean>): boolean {
  const on = remembered.get()
  const bridge = host()
  if (on !== undefined || !bridge) return on ?? false
  const printsUnasked = bridge.getPinpai() === 'SUNMI' || device() === 'paymentTerminal'
  remembered.set(printsUnasked)
  return printsUnasked
}

/**
 * The switch "print a receipt" of a page, remembered on this device. Turned on, it asks for a Bluetooth printer
 * where none is built in, on some pages at the desktop terminal too; most pages also ask when they open with it on.
 */
export function usePrintSwitch(
  remembered: Entry<boolean>,
  { choosesPrinterOnEntry = true, choosesPrinterOnDesktop = false } = {},
) {
  function choosePrinter() {
    const asks = device() === 'phone' || (choosesPrinterOnDesktop && device() === 'desktopTerminal')
    if (asks && host()?.openBlueTooth()) host()?.selectBluetooth()
  }
  const [prints, setPrints] = useState(() => initially(remembered))
  useEffect(() => {
    if (prints && choosesPrinterOnEntry) choosePrinter()
  }, [])
  const switchReceiptPrint = (on: boolean) => {
    remembered.set(on)
    setPrints(on)
    if (on) choosePrinter()
  }
  return [prints, switchReceiptPrint] as const
}
