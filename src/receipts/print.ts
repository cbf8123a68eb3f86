import { type Device, host } from '../core/host'
import { newLandPrintData } from './receipt'
import type { PrintRecord } from './records'

/** Prints one receipt on the printer of a terminal, or all copies on a Bluetooth printer that is ready. */
export function printTo(device: Device, record: PrintRecord, copies: number) {
  if (device === 'paymentTerminal') host()?.newLandPrint?.(JSON.stringify(newLandPrintData(record)))
  else if (device === 'desktopTerminal') host()?.hbPrint?.(JSON.stringify(record))
  else if (host()?.openBlueTooth()) host()?.print(JSON.stringify(Array(copies).fill(record)))
}
