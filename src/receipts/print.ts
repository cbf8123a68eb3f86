/** Sending receipts to the printer of this device, and whether the clerk wants them. */
import { useEffect, useState } from 'react'
import { device, host } from '../core/host'
import type { Entry } from '../core/keys'
import { newLandPrintData } from './receipt'
import type { PrintRecord } from './records'

/** Prints one receipt on a terminal, and all copies on a Bluetooth printer that is ready. */
export function printTo(kind: ReturnType<typeof device>, record: PrintRecord, copies = 1) {
  if (kind === 'paymentTerminal') host()?.newLandPrint?.(JSON.stringify(newLandPrintData(record)))
  else if (kind === 'desktopTerminal') host()?.hbPrint?.(JSON.stringify(record))
  else if (host()?.openBlueTooth()) host()?.print(JSON.stringify(Array(copies).fill(record)))
}

/** Devices with a printer of their own print unless they are told not to. */
function printsAtFirst(): boolean {
  return device() === 'paymentTerminal' || host()?.getPinpai() === 'SUNMI'
}

/** Other devices print on a Bluetooth printer, which the clerk chooses. */
function choosePrinter() {
  if (device() === 'phone' && host()?.openBlueTooth()) host()?.selectBluetooth()
}

/** The switch "print a receipt" of a page, remembered on this device. */
export function usePrintSwitch(remembered: Entry<boolean>): [boolean, (on: boolean) => void] {
  const [isOn, setOn] = useState(() => remembered.get() ?? printsAtFirst())
  useEffect(() => {
    if (host()) remembered.set(isOn)
    if (isOn) choosePrinter()
  }, [isOn])
  return [isOn, setOn]
}
