/** Receipts: the store's template, filled with the values of a document. */

import type { PrintItem, PrintRecord, ReceiptTemplateItem, TerminalPrintLine } from './records'
import type { SaleReceiptFlags } from './settings'

export interface ReceiptTemplate {
  style: ReceiptTemplateItem[]
  header: ReceiptTemplateItem[]
  body: ReceiptTemplateItem[]
  foot: ReceiptTemplateItem[]
  /** How many receipts a document with a debt gets. */
  printNumber?: ReceiptTemplateItem
  sizes: Pick<PrintRecord['styleEntity'], 'HeaderSize' | 'BodySize' | 'FooterSize'>
}

/** What a document prints: a value for each name that template items ask for. */
export type ReceiptValues = Record<string, string | number>

/** Parts a template into its sections. `priceTitle` heads the column "会员价/批发价". */
export function readTemplate(items: ReceiptTemplateItem[], priceTitle: string): ReceiptTemplate {
  const sorted = items
    .filter(item => item.title !== '自定义标签' && item.title !== '商品属性')
    .sort((a, b) => a.sort - b.sort)
  const section = (name: ReceiptTemplateItem['ticketType']) => sorted.filter(item => item.ticketType === name)
  const size = (name: ReceiptTemplateItem['ticketType']) =>
    Number(section(name).find(item => item.title === '字体大小')?.text) || 12
  return {
    style: section('标题样式'),
    header: section('表头信息'),
    body: section('表体信息')
      .filter(item => item.isSelect)
      .map(item => (item.title === '会员价/批发价' ? { ...item, title: priceTitle } : item)),
    foot: section('表尾信息'),
    printNumber: section('打印配置').find(item => item.title === '小票数' && item.isSelect),
    sizes: { HeaderSize: size('表头信息'), BodySize: size('表体信息'), FooterSize: size('表尾信息') },
  }
}

interface Content {
  values: ReceiptValues
  /** The goods, each with its own values. */
  listGoods: ReceiptValues[]
  remark: string
  qrUrl: string
}

/** Fills the template with a document, as the host prints it. */
export function constructPrintData(
  template: ReceiptTemplate,
  { values, listGoods, remark, qrUrl }: Content,
  settings: SaleReceiptFlags,
): PrintRecord {
  const { style, header, body, foot } = template
  const shown = (title: string) => style.find(item => item.title === title)?.showValue
  const item = (entry: ReceiptTemplateItem) => printItem(entry, values, settings)
  const isPrinted = ({ title }: ReceiptTemplateItem) => title !== '字体大小' && title !== '加粗'
  const columns = body.filter(entry => isPrinted(entry) && entry.title !== '商品分类')
  return {
    styleEntity: {
      Title: String(shown('标题') ?? ''),
      FontSize: Number.parseInt(String(shown('字体大小')), 10) || '',
      ...template.sizes,
    },
    HeaderList: header.filter(isPrinted).map(item),
    BodyList: {
      BodyList: [
        columns.map(label),
        // An empty value leaves no gap: the host lays out the cells that there are.
        ...listGoods.map(line => body.map(entry => String(line[entry.text] ?? '')).filter(Boolean)),
      ],
    },
    FooterList: [
      ...foot.filter(isPrinted).map(item),
      { Key: '备注信息', Value: remark || '无', Sort: foot.length + 1, IsCustom: false, IsShow: true },
    ],
    recipelList: [],
    pestInfo: [...header, ...foot].some(entry => entry.title === '处方信息' && entry.isSelect) ? null : {},
    qrUrl: settings.qrCodeShow ? qrUrl : '',
  }
}

/** Templates also hold the text "null" where the store has no label of its own. */
const label = ({ title, titleAlias }: ReceiptTemplateItem) => (titleAlias && titleAlias !== 'null' ? titleAlias : title)

function printItem(entry: ReceiptTemplateItem, values: ReceiptValues, settings: SaleReceiptFlags): PrintItem {
  const isOwn = entry.parentNodeType === '2'
  const item = { Key: label(entry), Sort: entry.sort, IsCustom: isOwn, IsShow: entry.isSelect }
  if (entry.title === '服务电话') return { ...item, Value: settings.phone ?? '' }
  if (entry.title === '结束语') return { ...item, Value: settings.thkLabel ?? '', IsCustom: true }
  if (entry.title === '处方信息' && entry.isSelect) return { ...item, Key: '处方信息', Value: '', IsCustom: true }
  return { ...item, Value: String(values[entry.text] || '') }
}

/** How many receipts a document with a debt gets, by the store's template; one when the template says nothing. */
export const copiesWithDebt = ({ printNumber }: ReceiptTemplate): number =>
  printNumber ? Number.parseInt(String(printNumber.showValue), 10) || 0 : 1

/** The lines of the payment terminal's printer, which knows no sections. */
export function newLandPrintData(record: PrintRecord): TerminalPrintLine[] {
  const gap: TerminalPrintLine = { type: 0, content: '\r', font: 1, align: 0 }
  const small = (content: string): TerminalPrintLine => ({ type: 0, content, font: 0, align: 0 })
  const text = (content: string): TerminalPrintLine => ({ type: 0, content, font: 1 })
  const items = (list: PrintItem[]) => list.map(({ Key, Value }) => text(`${Key}：${Value}`))
  return [
    { type: 0, content: record.styleEntity.Title, font: 2, align: 2 },
    gap,
    ...items(record.HeaderList),
    gap,
    ...record.BodyList.BodyList.map(cells => text(cells.map(cell => `${cell}  `).join(''))),
    gap,
    ...items(record.FooterList),
    gap,
    small('-'.repeat(27)),
    gap,
    small('扫描下面二维码查看追溯信息'),
    gap,
    { type: 1, content: record.qrUrl },
  ]
}
