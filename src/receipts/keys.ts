import { list, persistent } from '../core/keyForms'
import type { ReceiptSetting } from './records'

export const receiptsKeys = persistent({
  // Written by the home page at each visit.
  /** Basic receipt settings: sale, sale return, purchase, purchase return. */
  saleXiaopiao: list<ReceiptSetting>('isSelect'),
  tuiXiaopiao: list<ReceiptSetting>('isSelect'),
  jhXiaopiao: list<ReceiptSetting>('isSelect'),
  jhthXiaopiao: list<ReceiptSetting>('isSelect'),
})
