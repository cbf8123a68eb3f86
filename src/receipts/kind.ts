import type { PrintItem, ReceiptTemplateItem, TemplateType } from './records'
import type { ReceiptFlags } from './settings'

/** What a document prints: a value for each name that template items ask for. */
export type ReceiptValues = Record<string, string | number>

/** What tells one kind of receipt from another. Template, layout and printers are the same for all. */
export interface ReceiptKind {
  /** The store's template. */
  type: TemplateType
  /** The basic settings that go with that template. */
  settings(): ReceiptFlags
  /** Titles of the template that are never printed on this kind. */
  leftOut?: string[]
  /** Lines that it fills in its own way, by their title. The designer moves lines between header and footer. */
  ownLines?: Record<string, (item: ReceiptTemplateItem, values: ReceiptValues) => Partial<PrintItem>>
  /** Heads the column "会员价/批发价". */
  priceTitle?: string
  /**
   * A chosen "处方信息" is a heading with the notes below it, a heading alone, or a line like any other. Where it is
   * not chosen, the host is told no crop by an empty record, but by null for the notes of a stored document.
   */
  prescription: 'notes' | 'storedNotes' | 'heading' | 'ordinary'
  /** Who says how many receipts a document with a debt gets; without either it gets one. */
  debtCopies?: 'template' | 'settings'
  /** No detail page prints it again. */
  hasNoReprint?: boolean
  bluetoothCall: 'print' | 'printReturn'
}
