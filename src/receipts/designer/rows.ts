/** The row editor's table: the rows of one section with their aliases. */
import { aliasOf, CUSTOM_LABEL, isCustomLabel } from '../items'
import type { ReceiptTemplateItem, ReceiptRowMove as Row, WorkingItem } from '../records'
import type { Design } from './designs'
import { notTakenOver, notYetAmong, partnerOf, rowItems, type Section, staying } from './sections'
import type { EditingState } from './session'

export function tableOf(items: ReceiptTemplateItem[], held: EditingState, design: Design, section: Section): Row[] {
  const own =
    held[section.order]?.map(({ title, input_val }) => ({ title, input_val })) ??
    rowItems(notTakenOver(items, section, held), section, design, 'rowEditor').map(item => ({
      title: item.title,
      input_val: aliasOf(item),
    }))
  return [...staying(own, section, held), ...notYetAmong(own, (section.moves && held[section.moves.into]) ?? [])]
}

/** Two rows trade places. */
export const swapped = (rows: Row[], one: number, other: number) =>
  rows.map((row, place) => (place === one ? rows[other] : place === other ? rows[one] : row))

/** One above the table's highest; the placeholder counts as 0. */
export function nextLabel(rows: Row[]): string {
  const numbers = rows.filter(row => isCustomLabel(row.title)).map(row => Number(/\d+/.exec(row.title)?.[0] ?? 0))
  return `${CUSTOM_LABEL}${Math.max(0, ...numbers) + 1}`
}

export const withoutLabel = (copy: WorkingItem[], { ticketType }: Section, title: string) =>
  copy.filter(item => item.ticketType !== ticketType || item.title !== title)

/** A label of that title may be left from a visit that was not saved; both would print. */
export const withLabel = (copy: WorkingItem[], section: Section, title: string, design: Design): WorkingItem[] => [
  ...withoutLabel(copy, section, title),
  {
    id: '',
    title,
    titleAlias: '',
    text: '',
    showValue: '',
    sort: '',
    ticketType: section.ticketType,
    isSelect: false,
    isText: false,
    isAloneRow: false,
    parentNode: null,
    parentNodeType: '2',
    type: design.labelType,
  },
]

/** What moving a row to the other section writes. One that had only just come from there goes back. */
export function movedOut(row: Row, { into, out }: NonNullable<Section['moves']>, held: EditingState): EditingState {
  const others = (moves?: Row[]) => moves?.filter(move => move.title !== row.title)
  return { [into]: others(held[into]), [out]: [...(others(held[out]) ?? []), row] }
}

/** What a save of the table writes. The rows that were moved in are its own from now on, and no longer the other's. */
export function savedTable(rows: Row[], section: Section, held: EditingState): EditingState {
  const table = { [section.order]: rows.map((row, place) => ({ ...row, sort: place + 1 })) }
  const partner = partnerOf(section)
  if (!section.moves || !partner) return table
  const left = held[partner.order]
  return { ...table, [section.moves.into]: undefined, [partner.order]: left && staying(left, partner, held) }
}
