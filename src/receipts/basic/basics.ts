/** The basic settings change which items print and the texts of the text items, and nothing else of a template. */
import { words } from '../../core/values/words'
import type { ReceiptTemplateItem, RenderedSection, RenderedTemplate } from '../records'
import { prescriptionLines, type Sheet } from '../sheet'
import type { BasicProfile } from './profiles'

export const canPrint = ({ title }: ReceiptTemplateItem) => title !== '商品分类' && title !== '包装/规格'

export const ticked = (item: ReceiptTemplateItem, isOn: boolean) => ({ ...item, isSelect: isOn && canPrint(item) })

/** One record for each row, and empty ones up to the length that the server expects. */
export function saveBody(items: ReceiptTemplateItem[], { bodyLength, nodeType }: BasicProfile): object[] {
  const records = items.map(item => ({
    id: item.id,
    isSelect: item.isSelect,
    parentNode: item.parentNode ? String(item.parentNode) : null,
    sort: Number(item.sort),
    text: item.text ?? '',
    title: item.title,
    type: Number(item.type),
    isText: !!item.isText,
    parentNodeType: nodeType(item.parentNodeType),
  }))
  return [...records, ...Array(Math.max(0, bodyLength - records.length)).fill({})]
}

const partsOf = (section?: RenderedSection) => (Array.isArray(section?.item) ? section.item : [])
const samplesOf = (column?: RenderedSection) => column?.value?.split('##') ?? []

/** The last rendered template of the profile's type; what stands before its goods is the header. */
export function renderedSheet(templates: RenderedTemplate[], { type, showsPrescription }: BasicProfile): Sheet {
  const sections = templates.filter(template => Number(template.type) === type).pop()?.item ?? []
  const goods = sections.find(({ title }) => title === '商品属性')
  const goodsAt = goods ? sections.indexOf(goods) : sections.length
  const columns = ['商品名', '数量', '原价', '会员价', '小计(元)'].flatMap(
    name => partsOf(goods).find(({ title }) => title === name) ?? [],
  )

  function linesOf(section: RenderedSection): string[] {
    const { title, value, item } = section
    if (title === '标题') return []
    if (title === '处方信息') return showsPrescription ? prescriptionLines(item) : []
    if (item) return partsOf(section).flatMap(linesOf)
    return [title === '结束语' ? words`${value}` : words`${title}：${value}`]
  }

  return {
    title: { text: sections.find(({ title }) => title === '标题')?.value ?? '', isBold: true },
    header: { lines: sections.slice(0, goodsAt).flatMap(linesOf) },
    goods: {
      headings: columns.map(({ title }) => title),
      rows: samplesOf(partsOf(goods)[0]).map((_, row) => columns.map(column => samplesOf(column)[row] ?? '')),
      lines: [],
    },
    footer: { lines: sections.slice(goodsAt + 1).flatMap(linesOf) },
  }
}
