/** Receipts: the store's template, filled with the values of a document. */

import { words } from '../core/values/words'
import { label } from './items'
import type { ReceiptKind, ReceiptValues } from './kind'
import type { PrescriptionNotes } from './notes'
import type { PlainRecord, PrintItem, PrintRecord, ReceiptTemplateItem, TerminalPrintLine } from './records'
import type { ReceiptFlags } from './settings'

export interface ReceiptTemplate {
  kind: ReceiptKind
  style: ReceiptTemplateItem[]
  header: ReceiptTemplateItem[]
  body: ReceiptTemplateItem[]
  foot: ReceiptTemplateItem[]
  /** How many receipts a document with a debt gets. */
  printNumber?: ReceiptTemplateItem
  sizes: Pick<PrintRecord['styleEntity'], 'HeaderSize' | 'BodySize' | 'FooterSize'>
}

/** Parts a template into its sections, as a kind of receipt uses them. */
export function readTemplate(items: ReceiptTemplateItem[], kind: ReceiptKind): ReceiptTemplate {
  const leftOut = ['自定义标签', '商品属性', ...(kind.leftOut ?? [])]
  const sorted = items.filter(item => !leftOut.includes(item.title)).sort((a, b) => a.sort - b.sort)
  const section = (name: ReceiptTemplateItem['ticketType']) => sorted.filter(item => item.ticketType === name)
  const sizes = new Map(
    sorted.filter(item => item.title === '字体大小').map(item => [item.ticketType, Number(item.text)]),
  )
  return {
    kind,
    style: section('标题样式'),
    header: section('表头信息'),
    body: section('表体信息')
      .filter(item => item.isSelect)
      .map(item => (item.title === '会员价/批发价' ? { ...item, title: kind.priceTitle ?? item.title } : item)),
    foot: section('表尾信息'),
    printNumber: section('打印配置').find(item => item.title === '小票数' && item.isSelect),
    sizes: {
      HeaderSize: sizes.get('表头信息') || 12,
      BodySize: sizes.get('表体信息') || 12,
      FooterSize: sizes.get('表尾信息') || 12,
    },
  }
}

export interface ReceiptContent {
  values: ReceiptValues
  /** The goods, each with its own values. */
  listGoods: ReceiptValues[]
  remark: string
  qrUrl: string
  /** The document leaves a debt, for which a store may want more than one receipt. */
  owes?: boolean
  /** The prescription note, for a template that prints one. */
  notes?: PrescriptionNotes
}

/** Fills the template with a document, as the host prints it. */
export function constructPrintData(
  template: ReceiptTemplate,
  { values, listGoods, remark, qrUrl, notes }: ReceiptContent,
  settings: ReceiptFlags,
): PrintRecord {
  const { kind, style, header, body, foot } = template
  const shown = (title: string) => style.find(item => item.title === title)?.showValue
  const isPrinted = ({ title }: ReceiptTemplateItem) => title !== '字体大小' && title !== '加粗'
  const isPrescription = ({ title, isSelect }: ReceiptTemplateItem) =>
    title === '处方信息' && isSelect && kind.prescription !== 'ordinary'
  const lines = (section: ReceiptTemplateItem[]) =>
    section.filter(isPrinted).map(entry => ({
      ...printItem(entry, values, settings),
      ...(isPrescription(entry) && { Key: entry.title, Value: '', IsCustom: true }),
      ...kind.ownLines?.[entry.title]?.(entry, values),
    }))
  const printsNotes = [...header, ...foot].some(isPrescription)
  const columns = body.filter(entry => isPrinted(entry) && entry.title !== '商品分类')
  return {
    styleEntity: {
      Title: String(shown('标题') ?? ''),
      FontSize: Number.parseInt(String(shown('字体大小')), 10) || '',
      ...template.sizes,
    },
    HeaderList: lines(header),
    BodyList: {
      BodyList: [columns.map(label), ...listGoods.map(line => inColumns(columns.map(entry => line[entry.text] ?? '')))],
    },
    FooterList: [
      ...lines(foot),
      { Key: '备注信息', Value: remark || '无', Sort: foot.length + 1, IsCustom: false, IsShow: true },
    ],
    ...((kind.prescription === 'notes' || kind.prescription === 'storedNotes') && {
      recipelList: [],
      pestInfo: printsNotes || kind.prescription === 'storedNotes' ? null : {},
      ...(printsNotes && notes),
    }),
    qrUrl: settings.qrCodeShow ? qrUrl : '',
  }
}

/** The host lays out the cells that there are, so an empty one that others follow needs something to hold its place. */
const inColumns = (cells: ReceiptValues[string][]) =>
  cells.flatMap((cell, place) => (cell !== '' ? [cell] : cells.slice(place).some(later => later !== '') ? ['--'] : []))

function printItem(entry: ReceiptTemplateItem, values: ReceiptValues, settings: ReceiptFlags): PrintItem {
  const isOwn = entry.parentNodeType === '2'
  const item = { Key: label(entry), Sort: entry.sort, IsCustom: isOwn, IsShow: entry.isSelect }
  if (entry.title === '服务电话') return { ...item, Value: settings.phone ?? '' }
  if (entry.title === '结束语') return { ...item, Value: settings.thkLabel ?? '', IsCustom: true }
  return { ...item, Value: String(values[entry.text] || '') }
}

/** How many receipts a document with a debt gets; one when the store has said nothing. */
export function copiesWithDebt({ kind, printNumber }: ReceiptTemplate, { chNum }: ReceiptFlags): number {
  if (kind.debtCopies === 'settings') return Math.max(1, Math.ceil(Number(chNum)) || 1)
  if (kind.debtCopies === 'template' && printNumber) return Number.parseInt(String(printNumber.showValue), 10) || 1
  return 1
}

/** What was switched on of a prescription note, as lines. */
const noteTexts = ({ recipelList = [], pestInfo: crop }: PlainRecord) => [
  ...(crop?.dosage ? [words`${crop.plantName}，${crop.growthPhaseName}，${crop.pestName}，兑水${crop.dosage}`] : []),
  ...recipelList.map(use => `${use.goodsName}：${use.usageMethod}。${use.consideration}`),
]

/** The lines of the payment terminal's printer, which knows no sections and lays out no note. */
export function newLandPrintData(record: PlainRecord): TerminalPrintLine[] {
  const gap: TerminalPrintLine = { type: 0, content: '\r', font: 1, align: 0 }
  const small = (content: string): TerminalPrintLine => ({ type: 0, content, font: 0, align: 0 })
  const text = (content: string): TerminalPrintLine => ({ type: 0, content, font: 1 })
  const items = (list: PlainRecord['HeaderList']) =>
    list.flatMap(({ Key, Value }) => [
      text(`${Key}：${Value}`),
      ...(Key === '处方信息' ? noteTexts(record).map(small) : []),
    ])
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
