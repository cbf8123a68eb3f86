import { useState } from 'react'
import { answerHost, device, host } from '../core/host/host'
import { $http } from '../core/servers/server'
import { confirm, lastingAlert, loading, tellInPassing } from '../core/tell'
import type { ReceiptKind } from './kind'
import { constructPrintData, copiesWithDebt, newLandPrintData, type ReceiptContent, readTemplate } from './receipt'
import type { PlainRecord, ReceiptTemplateItem } from './records'

/** Asks for the store's template as the page opens, and answers what prints a document on it. A receipt waits for its template, and asks once more for one that did not come. */
export function useReceipt(kind: ReceiptKind) {
  const [asked] = useState(() => requestSmallTicketTemplate(kind))
  return async (content: ReceiptContent) => {
    const items = (await loading(asked)) ?? (await loading(requestSmallTicketTemplate(kind)))
    const advice = kind.hasNoReprint ? '' : '请稍后点单据详情中的“打印”。'
    if (!items) return void lastingAlert(`未能获取小票模板，小票没有打印。${advice}`)
    const template = readTemplate(items, kind)
    const settings = kind.settings()
    const copies = content.owes ? copiesWithDebt(template, settings) : 1
    print(kind, constructPrintData(template, content, settings), copies)
  }
}

/** It may come after the document is booked and its page gone: the receipt is printed all the same. */
const requestSmallTicketTemplate = ({ type }: ReceiptKind) =>
  $http<ReceiptTemplateItem[] | null>({
    url: `/Api/SmallTicketNew/SystemSmallTicketList?type=${type}`,
    lostMsg: '',
    outlivesPage: true,
  }).then(
    ({ data }) => (data?.length ? data : undefined),
    () => undefined,
  )

/** For a receipt that comes out as its document is booked or never: asks first where no printer is ready. */
export const mayGoUnprinted = async (prints: boolean) =>
  !prints ||
  // A terminal has a printer of its own, and outside the host there is nothing to wait for.
  device() !== 'phone' ||
  host()?.openBlueTooth() ||
  confirm('蓝牙打印机未就绪，小票打印不出来，之后也不能补打。', { ok: '仍要提交', cancel: '返回' })

/**
 * Prints one receipt on the printer of a terminal, or all copies on a Bluetooth printer that is ready.
 * The host tells later how it went, to whatever page is open then.
 */
export function print({ bluetoothCall }: Pick<ReceiptKind, 'bluetoothCall'>, record: PlainRecord, copies: number) {
  answerHost('printSuc', () => tellInPassing('打印成功'))
  answerHost('printFail', () => void lastingAlert('打印失败'))
  if (device() === 'paymentTerminal') host()?.newLandPrint?.(JSON.stringify(newLandPrintData(record)))
  else if (device() === 'desktopTerminal') host()?.hbPrint?.(JSON.stringify(record))
  else if (host()?.openBlueTooth()) host()?.[bluetoothCall]?.(JSON.stringify(Array(copies).fill(record)))
}
