/** The basic receipt settings: a part of the same templates that `SmallTicketNew` serves whole. */
import { isCustomLabel } from '../../src/receipts/items'
import type { ReceiptTemplateItem, RenderedSection } from '../../src/receipts/records'
import { type Action, ok, only } from '../erp'
import { keepTemplate, templateOf, typeOfItems } from '../ledger/receiptTemplates'
import { storeOf } from '../ledger/stores'

/**
 * Titles that `isBasic` keeps out of the basic settings, whichever section they stand in.
 */
const laterTitles = ['字体大小', '加粗', '客户电话', '客户地址', '业务员', '押金（元）', '摘要']

/**
 * The table section works by admission, with just two of its titles let in. The other sections
 * work by exclusion: all passes but the layout section, the later titles and custom labels.
 */
function isBasic({ ticketType, title }: ReceiptTemplateItem) {
  if (ticketType === '表体信息') return title === '商品分类' || title === '包装/规格'
  return ticketType !== '内容排版' && !laterTitles.includes(title) && !isCustomLabel(title)
}

export const SystemSmallTicketList: Action = ({ world, user, query }) =>
  ok(
    templateOf(world, storeOf(world, user), query.get('type') ?? '1')
      .filter(isBasic)
      .map(item =>
        only(item, 'id', 'title', 'isSelect', 'text', 'isText', 'sort', 'type', 'parentNode', 'parentNodeType'),
      ),
  )

export const Edit: Action<Partial<ReceiptTemplateItem>[]> = ({ world, user, body }) => {
  const store = storeOf(world, user)
  // The type is worked out from the items sent, as the request has no field for it.
  const type = typeOfItems(body)
  // Goes through the whole template, not through the body, so items the basic page never shows are
  // kept. Defaults step in for undefined alone: sending `isSelect: false` switches an item off,
  // and leaving out `text` keeps the old text.
  const items = templateOf(world, store, type).map(item => {
    const { isSelect = item.isSelect, text = item.text } = body.find(({ id }) => id === item.id) ?? {}
    return { ...item, isSelect, text }
  })
  keepTemplate(world, store, type, items)
  return ok(true)
}

/** Every template of the store, filled with samples. */
export const SmallTicketList: Action = ({ world, user }) =>
  ok([1, 2, 5, 6].map(type => ({ type, item: rendered(templateOf(world, storeOf(world, user), String(type))) })))

function rendered(items: ReceiptTemplateItem[]): RenderedSection[] {
  // `filter` makes a new array, so the sorting does not disturb the template.
  const chosen = (section: string) =>
    items.filter(item => item.isSelect && item.ticketType === section).sort((a, b) => a.sort - b.sort)
  // Head, title and foot lines are limited to the basic items, while the table columns below take
  // every chosen one. The prescription's sample is an object and goes under `item`, the others
  // under `value`.
  const lines = (section: string) =>
    chosen(section)
      .filter(isBasic)
      .map(({ title, showValue }) =>
        title === '处方信息' ? { title, item: showValue as object } : { title, value: showValue as string },
      )
  // Two lines of one bag each make the two bags of the totals.
  const second: Record<string, string> = { 商品名: '复合肥[40千克/袋]' }
  const halves: Record<string, string> = { 数量: '1', '小计(元)': '100.00' }
  // Each column holds the samples of two goods lines, joined by `##`. The quantity becomes `1##1`
  // and the subtotal `100.00##100.00`; the name differs in its second half, and other columns
  // repeat their sample.
  const columns = chosen('表体信息').map(({ title, showValue }) => {
    const sample = halves[title] ?? showValue
    return { title: title.replace('/批发价', ''), value: `${sample}##${second[title] ?? sample}` }
  })
  return [...lines('标题样式'), ...lines('表头信息'), { title: '商品属性', item: columns }, ...lines('表尾信息')]
}

/** Brings the first template of a type back. */
export const Del: Action = ({ world, user, query }) => {
  // Templates are keyed by store id and type with a space between, so type 2 of store `s1` is `s1
  // 2`.
  world.receiptTemplates.delete(`${user.storeId} ${query.get('type')}`)
  return ok(true)
}
