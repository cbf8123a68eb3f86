import { answerHost, type Device, host } from '../core/host'
import { lastingAlert, toast } from '../core/tell'
import { newLandPrintData } from './receipt'
import type { PrintRecord } from './records'

/**
 * Prints one receipt on the printer of a terminal, or all copies on a Bluetooth printer that is ready.
 * The host tells later how it went, to whatever page is open then.
 */
export function printTo(device: Device, record: PrintRecord, copies: number) {
  answerHost('printSuc', () => toast('打印成功'))
  answerHost('printFail', () => void lastingAlert('打印失败'))
  if (device === 'paymentTerminal') host()?.newLandPrint?.(JSON.stringify(newLandPrintData(record)))
  else if (device === 'desktopTerminal') host()?.hbPrint?.(JSON.stringify(record))
  else if (host()?.openBlueTooth()) host()?.print(JSON.stringify(Array(copies).fill(record)))
}
