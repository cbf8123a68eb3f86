/*
 * Turns a template's items into a sheet for the preview. The selected items are sorted into title,
 * header, goods and footer through rowItems, and each is drawn from its label and sample value.
 */
import { words } from '../../core/values/words'
import { FONT_SIZE, findItem, isCustomLabel, label } from '../items'
import type { ReceiptTemplateItem } from '../records'
import { prescriptionLines, type Sheet } from '../sheet'
import type { Design } from './designs'
import { body, footer, header, rowItems, type Section } from './sections'

/**
 * Missing, empty, zero or non-numeric text gives undefined, so no size is set.
 */
const pixels = (item?: ReceiptTemplateItem) => Number(item?.text) || undefined
const sample = (item?: ReceiptTemplateItem) => words`${item?.showValue}`

/** What a template prints, filled with the server's samples. */
export function previewSheet(items: ReceiptTemplateItem[], design: Design): Sheet {
  const chosen = items.filter(item => item.isSelect)
  const style = (title: string) => findItem(chosen, '标题样式', title)
  // Without layout this yields undefined, which leaves contentSize unset and isRuled false.
  const layout = (title: string) => (design.hasLayout ? findItem(chosen, '内容排版', title) : undefined)
  const rows = (section: Section) => rowItems(chosen, section, design, 'preview')
  // A save switches a section's size off with all else that is no row, and it holds all the same.
  const size = ({ ticketType }: Section) => pixels(findItem(items, ticketType, FONT_SIZE))
  // A design without lineColumn matches no title, so all goods items stay columns.
  const isLine = ({ title }: ReceiptTemplateItem) => title === design.lineColumn
  const columns = rows(body).filter(item => !isLine(item))
  return {
    title: { text: sample(style('标题')), size: pixels(style(FONT_SIZE)), isBold: style('加粗')?.text === '1' },
    contentSize: pixels(layout(FONT_SIZE)),
    header: { lines: rows(header).flatMap(linesOf), size: size(header) },
    goods: {
      headings: columns.map(label),
      rows: [columns.map(sample)],
      lines: rows(body)
        .filter(isLine)
        .map(item => `${item.title}：${sample(item)}`),
      size: size(body),
      isRuled: layout('商品分隔线')?.text === '1',
    },
    footer: { lines: rows(footer).flatMap(linesOf), size: size(footer) },
  }
}

/**
 * A closing text prints without its label and a custom label without a sample; other items join
 * both, as in 单号：OrderNo.
 */
function linesOf(item: ReceiptTemplateItem): string[] {
  if (item.title === '处方信息') return prescriptionLines(item.showValue)
  if (item.title === '结束语') return [sample(item)]
  return [isCustomLabel(item.title) ? label(item) : `${label(item)}：${sample(item)}`]
}
