/** The three sections of a template that have rows, and where the editing state keeps each. */
import { CUSTOM_LABEL, FONT_SIZE, findItem, isCustomLabel } from '../items'
import type { ReceiptRowMove, ReceiptTemplateItem } from '../records'
import type { Design } from './designs'
import type { EditingState } from './session'

export interface Section {
  /** The row editor's argument `class`. */
  id: 'bt' | 'bti' | 'bw'
  name: string
  ticketType: ReceiptTemplateItem['ticketType']
  ticked: 'biaotou' | 'biaoti' | 'biaowei'
  order: 'bt_biaoInfo' | 'bti_biaoInfo' | 'bw_biaoInfo'
  size: 'bt_size' | 'bti_size' | 'bw_size'
  /** Header and footer trade rows; they also order them and take custom labels. */
  moves?: { into: MoveKey; out: MoveKey; text: string }
}

type MoveKey = 'moveToFirst' | 'moveToLast'

export const header: Section = {
  id: 'bt',
  name: '表头',
  ticketType: '表头信息',
  ticked: 'biaotou',
  order: 'bt_biaoInfo',
  size: 'bt_size',
  moves: { into: 'moveToFirst', out: 'moveToLast', text: '移至表尾>>' },
}

export const body: Section = {
  id: 'bti',
  name: '表体',
  ticketType: '表体信息',
  ticked: 'biaoti',
  order: 'bti_biaoInfo',
  size: 'bti_size',
}

export const footer: Section = {
  id: 'bw',
  name: '表尾',
  ticketType: '表尾信息',
  ticked: 'biaowei',
  order: 'bw_biaoInfo',
  size: 'bw_size',
  moves: { into: 'moveToLast', out: 'moveToFirst', text: '移至表头>>' },
}

export const sections = [header, body, footer]

/** The section with which header or footer trades rows. */
export const partnerOf = (section: Section) => section.moves && (section === header ? footer : header)

/** The server's items, less those that a saved table of the other section has taken over. */
export function notTakenOver(items: ReceiptTemplateItem[], section: Section, held: EditingState) {
  const partner = partnerOf(section)
  if (!partner) return items
  const taken = held[partner.order]?.filter(
    row => !isCustomLabel(row.title) && !findItem(items, partner.ticketType, row.title),
  )
  return items.filter(item => !taken?.some(row => row.title === item.title))
}

/** The items of a section that a page of the designer shows as rows. */
export function rowItems(
  items: ReceiptTemplateItem[],
  section: Section,
  design: Design,
  page: Design['showsPlaceholder'][number],
) {
  const hidden = [FONT_SIZE, '加粗']
  if (section === body) hidden.push('商品属性', '商品分类', '包装/规格')
  else if (section === header || !design.showsPlaceholder.includes(page)) hidden.push(CUSTOM_LABEL)
  return items.filter(item => item.ticketType === section.ticketType && !hidden.includes(item.title))
}

/** Moves outlast a save of the template, after which the server lists their rows itself. */
export const notYetAmong = (rows: { title: string }[], moves: ReceiptRowMove[]) =>
  moves.filter(move => !rows.some(row => row.title === move.title))

/** A row that was moved out stands in the other section alone, also when its row editor was left without a save. */
export const staying = <Row extends { title: string }>(rows: Row[], { moves }: Section, held: EditingState) =>
  rows.filter(row => !(moves && held[moves.out])?.some(move => move.title === row.title))
