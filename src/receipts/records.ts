/** One line of the basic receipt settings; sales and purchases name it by `value`, returns by `label`. */
export interface ReceiptSetting {
  isSelect: boolean
  value?: string
  label?: string
  text: string
}

/** 1 sale, 2 sale return, 5 purchase, 6 purchase return. */
export type TemplateType = 1 | 2 | 5 | 6

/** One item of a receipt template: a printed line, a column of the goods table, or a setting of its section. */
export interface ReceiptTemplateItem {
  id: string
  /** Fixed name; some occur in several sections. */
  title: string
  /** The store's own label, printed in place of the title. */
  titleAlias?: string | null
  /** The section. */
  ticketType: '标题样式' | '表头信息' | '表体信息' | '表尾信息' | '内容排版' | '打印配置'
  /** Names the value that the item prints; of a setting, the setting. */
  text: string
  /** A sample, except for the title, its size and the number of copies, which are printed by it. */
  showValue: unknown
  isSelect: boolean
  /** Position in the section. */
  sort: number
  /** "2" marks a label that the store added. */
  parentNodeType?: string | null
  /** The basic settings let the store type its `text`. */
  isText?: boolean | null
  // The server's own, handed back as they came.
  isAloneRow?: boolean | null
  parentNode?: unknown
  type?: number | null
}

/** A label that the store added and the server has not seen yet: it has no position until its section is saved. */
export type WorkingItem = Omit<ReceiptTemplateItem, 'sort'> & { sort: number | '' }

/** A row with its alias, on its way from the header to the footer or back. */
export interface ReceiptRowMove {
  title: string
  input_val: string
}

/** A row as the row editor saved it; `sort` counts from 1. */
export interface ReceiptRowEntry extends ReceiptRowMove {
  sort: number
}

/** The sample of the item "处方信息". */
export interface PrescriptionSample {
  pest?: Partial<Record<'plantName' | 'growthPhaseName' | 'pestName' | 'dosage', string | null>> | null
  recipelList?: Partial<Record<'goodsName' | 'usageMethod' | 'consideration', string | null>>[] | null
}

/** A template as the server renders it with samples. The `value` of a goods column joins its samples by "##". */
export interface RenderedTemplate {
  type: number
  item: RenderedSection[] | null
}

export interface RenderedSection {
  title: string
  value?: string | null
  item?: RenderedSection[] | PrescriptionSample | null
}

/** A receipt as the host prints it. */
export interface PrintRecord {
  styleEntity: {
    Title: string
    FontSize: number | ''
    HeaderSize: number
    BodySize: number
    FooterSize: number
  }
  HeaderList: PrintItem[]
  /** The table: the names of its columns, then one row for each goods. */
  BodyList: { BodyList: (string | number)[][] }
  FooterList: PrintItem[]
  /** The prescription note, on the kinds of receipt that have one. */
  recipelList?: { goodsName: string; usageMethod: string; consideration: string }[]
  pestInfo?: Partial<Record<'plantName' | 'growthPhaseName' | 'pestName' | 'dosage', string | null>> | null
  /** Address in the QR code; empty for none. */
  qrUrl: string
}

/** The least that the host prints: a receipt without a template has no more. */
export interface PlainRecord extends Pick<PrintRecord, 'BodyList' | 'recipelList' | 'pestInfo'> {
  qrUrl: string | null
  styleEntity: { Title: string; FontSize: number | string }
  HeaderList: Pick<PrintItem, 'Key' | 'Value'>[]
  FooterList: Pick<PrintItem, 'Key' | 'Value'>[]
}

export interface PrintItem {
  Key: string
  Value: string
  Sort: number
  IsCustom: boolean
  IsShow: boolean
}

/** A line on the paper of the payment terminal; `type` 1 is a QR code. */
export interface TerminalPrintLine {
  type: 0 | 1
  /** Null in a code without an address. */
  content: string | null
  font?: number
  align?: number
}
