/** One line of the basic receipt settings; sales and purchases name it by `value`, returns by `label`. */
export interface ReceiptSetting {
  isSelect: boolean
  value?: string
  label?: string
  text: string
}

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
  BodyList: { BodyList: string[][] }
  FooterList: PrintItem[]
  /** The prescription note, on the kinds of receipt that have one. */
  recipelList?: { goodsName: string; usageMethod: string; consideration: string }[]
  pestInfo?: object | null
  /** Address in the QR code; empty for none. */
  qrUrl: string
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
  content: string
  font?: number
  align?: number
}
