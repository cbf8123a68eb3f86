import type { TemplateType } from '../records'

/** What tells the designer of one type of template from the others. */
export interface Design {
  type: TemplateType
  name: string
  pages: { editor: string; rowEditor: string; preview: string }
  /** The number of copies and the layout of the content can be set. */
  hasLayout: boolean
  /** Where the footer's placeholder for custom labels is shown. */
  showsPlaceholder: ('editor' | 'rowEditor' | 'preview')[]
  /** The `type` of a new custom label. */
  labelType: number
  /** A column that the preview draws as a line of its own. */
  lineColumn?: string
}

export const saleDesign: Design = {
  type: 1,
  name: '销售小票',
  pages: { editor: 'receipt_xs_bj', rowEditor: 'receipt_setup', preview: 'receipt_xs_yl' },
  hasLayout: true,
  showsPlaceholder: ['rowEditor', 'preview'],
  labelType: 1,
  lineColumn: '施用作物',
}

export const saleReturnDesign: Design = {
  type: 2,
  name: '退货小票',
  pages: { editor: 'receipt_th_bj', rowEditor: 'receipt_th_setup', preview: 'receipt_th_yl' },
  hasLayout: false,
  showsPlaceholder: ['editor', 'rowEditor', 'preview'],
  labelType: 2,
}

export const purchaseDesign: Design = {
  type: 5,
  name: '进货小票',
  pages: { editor: 'receipt_jh_bj', rowEditor: 'receipt_jh_setup', preview: 'receipt_jh_yl' },
  hasLayout: true,
  showsPlaceholder: [],
  labelType: 1,
}

export const purchaseReturnDesign: Design = {
  type: 6,
  name: '进货退货小票',
  pages: { editor: 'receipt_jhth_bj', rowEditor: 'receipt_jhth_setup', preview: 'receipt_jhth_yl' },
  hasLayout: false,
  showsPlaceholder: ['rowEditor', 'preview'],
  labelType: 6,
}
