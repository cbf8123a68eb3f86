import { anyRecord, flag, json, list, perSession, perUser, record, text } from '../core/storage/keyForms'
import type { ReceiptRowEntry, ReceiptRowMove, ReceiptSetting, WorkingItem } from './records'

export const receiptsKeys = perUser({
  // Written by the home page at each visit, and by a save of the basic settings.
  /** Basic receipt settings: sale, sale return, purchase, purchase return. */
  saleXiaopiao: list<ReceiptSetting>('isSelect'),
  tuiXiaopiao: list<ReceiptSetting>('isSelect'),
  jhXiaopiao: list<ReceiptSetting>('isSelect'),
  jhthXiaopiao: list<ReceiptSetting>('isSelect'),
})

const titles = json<string[]>(Array.isArray)
const entries = list<ReceiptRowEntry>('title', 'sort')
const moves = list<ReceiptRowMove>('title')

/** What a template editor and its row editor hand each other; removed by the editor's back control and its reset. */
export const editingKeys = perSession({
  /** The template as the server had it when the editing began. */
  began: list<WorkingItem>('title', 'ticketType'),
  /** The working copy of the template: what a save sends. */
  needArry: list<WorkingItem>('title', 'ticketType'),

  // The editor's screen, written when it saves or opens another page of the designer.
  title: text,
  title_size: text,
  /** The title is bold. */
  biaoti_jiacu: flag,
  /** Titles of the ticked rows of header, body and footer. */
  biaotou: titles,
  biaoti: titles,
  biaowei: titles,
  /** The font sizes of header, body and footer. */
  bt_size: text,
  bti_size: text,
  bw_size: text,
  qrcodeChecked: flag,
  /** Receipts for a document that leaves a debt. */
  xiaopiaoshu: record<{ xiaopiaoChecked: boolean; xiaopiaoNumber: string }>('xiaopiaoChecked', 'xiaopiaoNumber'),
  /** The content's font size, a line between goods, and the columns of header and footer. */
  content_size: text,
  content_fgx: flag,
  bt_cols: text,
  bw_cols: text,

  // Written by the row editor.
  /** The rows of header, body and footer as they were last saved there. */
  bt_biaoInfo: entries,
  bti_biaoInfo: entries,
  bw_biaoInfo: entries,
  /** Rows moved into the header, and into the footer, until that section is saved. */
  moveToFirst: moves,
  moveToLast: moves,
  /** Both as they were when the row editor was opened, until it saves or the template editor takes its moves back. */
  movesBefore: anyRecord<{ moveToFirst?: ReceiptRowMove[]; moveToLast?: ReceiptRowMove[] }>(),
})

export const designerKeys = perSession({
  /** The type of template that the editing keys belong to. */
  editedReceiptType: text,
  /** The most characters of an alias; written by the receipt settings menu. */
  aliasLength: text,
})
