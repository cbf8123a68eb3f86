/** The template editor's screen: made of the server's items and the editing state, and written back into them. */

import { FONT_SIZE, findItem, isCustomLabel } from '../items'
import type { ReceiptTemplateItem, WorkingItem } from '../records'
import type { Design } from './designs'
import { withLabel } from './rows'
import { notTakenOver, notYetAmong, partnerOf, rowItems, type Section, sections, staying } from './sections'
import type { EditingState } from './session'

/**
 * oneOf falls back to the first entry of a list, so the order matters: a size that is not offered
 * shows as 12.
 */
export const sizes = ['12', '16', '20']
/**
 * Starts at 8, so layoutOf names 12 as the fallback itself.
 */
export const contentSizes = ['8', '10', '12', '14', '16', '18']
export const columnCounts = ['1', '2']
export const copyCounts = ['1', '2', '3', '4', '5']

/**
 * The size is undefined where the section has no font size item, and a save then leaves that
 * section's text alone.
 */
export interface Checklist {
  section: Section
  rows: { title: string; isTicked: boolean }[]
  size?: string
}

/** A setting that the template or its design lacks is undefined: it has no control, and no save writes it. */
export interface Screen
  extends Pick<
    EditingState,
    | 'title'
    | 'title_size'
    | 'biaoti_jiacu'
    | 'qrcodeChecked'
    | 'xiaopiaoshu'
    | 'content_size'
    | 'content_fgx'
    | 'bt_cols'
    | 'bw_cols'
  > {
  lists: Checklist[]
}

/**
 * Compares as text, so the number 16 finds '16'. With sizes, '15' or undefined gives '12', unless
 * the caller names another fallback.
 */
const oneOf = (choices: string[], value: unknown, otherwise = choices[0]) =>
  choices.find(choice => choice === String(value)) ?? otherwise

/**
 * Each setting takes the held value first and the server's second, but only if the template has
 * the item; otherwise the failed lookup passes its undefined on.
 */
export function screenOf(items: ReceiptTemplateItem[], held: EditingState, design: Design): Screen {
  // Names and variables are paired by position, so both lists must keep the same order.
  const [title, titleSize, bold] = ['标题', FONT_SIZE, '加粗'].map(name => findItem(items, '标题样式', name))
  const qr = findItem(items, '打印配置', '二维码显示')
  // Title and size use ||, so an emptied title falls back to the server's text. The switches use
  // ??, because a held false is an answer and must not be replaced by the server's value.
  return {
    title: title && (held.title || title.text || ''),
    title_size: titleSize && oneOf(sizes, held.title_size || titleSize.text),
    biaoti_jiacu: bold && (held.biaoti_jiacu ?? bold.text === '1'),
    qrcodeChecked: qr && (held.qrcodeChecked ?? qr.isSelect),
    ...(design.hasLayout && layoutOf(items, held)),
    lists: sections.map(section => checklistOf(items, held, design, section)),
  }
}

/**
 * The settings that only a design with hasLayout shows. For the others screenOf spreads nothing,
 * so these fields stay undefined and settingChange leaves their items as they are.
 */
function layoutOf(items: ReceiptTemplateItem[], held: EditingState): Partial<Screen> {
  const copies = findItem(items, '打印配置', '小票数')
  const [size, divider, headerColumns, footerColumns] = [FONT_SIZE, '商品分隔线', '表头列数', '表尾列数'].map(name =>
    findItem(items, '内容排版', name),
  )
  // Number and tick of the copies are held as one record, so a held record replaces both and the
  // server's text is not read at all.
  return {
    xiaopiaoshu:
      copies &&
      (held.xiaopiaoshu ?? { xiaopiaoChecked: copies.isSelect, xiaopiaoNumber: oneOf(copyCounts, copies.text) }),
    content_size: size && oneOf(contentSizes, held.content_size ?? size.text, '12'),
    content_fgx: divider && (held.content_fgx ?? divider.text === '1'),
    bt_cols: headerColumns && oneOf(columnCounts, held.bt_cols ?? headerColumns.text),
    bw_cols: footerColumns && oneOf(columnCounts, held.bw_cols ?? footerColumns.text),
  }
}

/**
 * Gives an empty list for the body, which has no moves, and where nothing is held, so callers need
 * no check of their own.
 */
const movedInto = ({ moves }: Section, held: EditingState) => (moves && held[moves.into]) ?? []

/**
 * Builds the rows from the section's saved table, or from the server's items if there is none,
 * then takes out what was moved away and appends what was moved in.
 */
function checklistOf(items: ReceiptTemplateItem[], held: EditingState, design: Design, section: Section): Checklist {
  const movesIn = movedInto(section, held)
  // Once a list of ticked titles is held it decides alone: a title that it lacks gives false,
  // which ?? lets stand. The server's isSelect counts only where no list is held.
  const isTicked = (title: string) =>
    held[section.ticked]?.includes(title) ?? !!findItem(items, section.ticketType, title)?.isSelect

  // A saved table is taken as it stands, including its order; rowItems and its hidden titles apply
  // to the server's items only.
  const own: { title: string }[] =
    held[section.order] ?? rowItems(notTakenOver(items, section, held), section, design, 'editor')
  // A label that the server does not know yet is shown as ticked, whatever the list of ticked
  // titles says.
  const isNewLabel = (title: string) => isCustomLabel(title) && !findItem(items, section.ticketType, title)
  // notYetAmong compares with own before staying has filtered it, so a title already in the table
  // is not listed a second time.
  const rows = [...staying(own, section, held), ...notYetAmong(own, movesIn)].map(({ title }) => ({
    title,
    isTicked: isNewLabel(title) || isTicked(title),
  }))
  // The font size is an item of the section but not a row, since rowItems hides it; it is
  // therefore looked up separately.
  const size = findItem(items, section.ticketType, FONT_SIZE)
  return { section, rows, size: size && oneOf(sizes, held[section.size] ?? size.text) }
}

/**
 * The template as it is edited: as the session holds it, or else as the server does. Where each row stands, the `lists`
 * say. What was moved or deleted in a visit without a save does not count.
 */
export function workingCopy(
  items: ReceiptTemplateItem[],
  held: EditingState,
  { lists }: Screen,
  design: Design,
): WorkingItem[] {
  // An empty needArry counts as none. Each later step assigns a new array, so neither the server's
  // items nor the held copy is changed.
  let copy = held.needArry?.length ? held.needArry : items
  for (const { section, rows } of lists) {
    const partner = partnerOf(section)
    // The body trades no rows and takes no labels, so its items stay as they are.
    if (!partner) continue
    const { ticketType } = section
    const moves = movedInto(section, held)
    for (const { title } of rows) {
      // Reads copy at the time of the call, so it sees what earlier rows and the section before
      // have already changed.
      const itemIn = (where: Section) => copy.find(item => item.ticketType === where.ticketType && item.title === title)
      const own = itemIn(section)
      const stored = findItem(items, ticketType, title)
      if (isCustomLabel(title)) {
        // A label missing from the copy is put back as the server has it, or made new if the
        // server has none. Labels are not looked for in the partner section, as other rows are.
        if (!own) copy = stored ? [...copy, stored] : withLabel(copy, section, title, design)
        continue
      }
      // The position among the moves is needed for the sort below; -1 means that the row did not
      // come by a move that is still held.
      const place = moves.findIndex(move => move.title === title)
      const found = own ?? itemIn(partner)
      // A row that is back where the server has it has its old place and alias.
      const home = !own && stored && { titleAlias: stored.titleAlias, sort: stored.sort }
      // Moved rows go behind the others in the order of their moves: with 5 rows, the second move
      // (place 1) gets sort 5 + 1 + 1 = 7. It is spread after home, so a held move wins over the
      // server's old place and alias.
      const moved = place >= 0 && { titleAlias: moves[place].input_val, sort: rows.length + place + 1 }
      // Matches the very object that was found, so a row of the same title in another section is
      // untouched. If nothing was found, no item changes.
      copy = copy.map(item => (item === found ? { ...item, ticketType, ...home, ...moved } : item))
    }
  }
  return copy
}

/** What the editing state keeps of the screen. */
export function snapshot({ lists, ...settings }: Screen): EditingState {
  // The rest pattern has made a new object, so adding keys here leaves the screen as it is.
  const state: EditingState = settings
  for (const { section, rows, size } of lists) {
    state[section.ticked] = rows.filter(row => row.isTicked).map(row => row.title)
    // An undefined size is still named as a key, and setSession removes the entry for it.
    state[section.size] = size
  }
  return state
}

/** The working copy as it is saved. Whatever stands in a section and is not a ticked row is switched off. */
export function savedItems(copy: WorkingItem[], held: EditingState, screen: Screen): WorkingItem[] {
  // Later spreads win: the item, then its row's change, then the setting's. An undefined change
  // spreads to nothing.
  return copy.map(item => {
    // Items outside the three sections, such as '打印配置', find no list and can only be changed as
    // settings.
    const list = screen.lists.find(({ section }) => section.ticketType === item.ticketType)
    return { ...item, ...(list && rowChange(item, list, held)), ...settingChange(item, screen) }
  })
}

/**
 * Sort and alias come from the section's saved table if it has the title; otherwise those of the
 * working copy stay. Since the font size is never a row, it ends with isSelect false and only its
 * text carries the choice.
 */
function rowChange({ title }: WorkingItem, { section, rows, size }: Checklist, held: EditingState) {
  const entry = held[section.order]?.find(row => row.title === title)
  return {
    isSelect: rows.some(row => row.title === title && row.isTicked),
    ...(entry && { sort: entry.sort, titleAlias: entry.input_val }),
    ...(title === FONT_SIZE && size && { text: size }),
  }
}

/**
 * Finds the setting by the item's title. Only the font size also needs the ticketType, because
 * header, body and footer have items of that title too, which rowChange fills.
 */
function settingChange({ title, ticketType }: WorkingItem, screen: Screen): Partial<WorkingItem> | undefined {
  // Undefined and empty text both mean no change, so a save cannot blank a stored text.
  const asText = (text?: string) => (text ? { text } : undefined)
  // Paper takes the title and its size from what is shown of them.
  const asShown = (text?: string) => (text ? { text, showValue: text } : undefined)
  // Tests for undefined and not for falsy, since false has to be written as '0'.
  const asDigit = (isOn?: boolean) => (isOn === undefined ? undefined : { text: isOn ? '1' : '0' })
  const { xiaopiaoshu: copies, qrcodeChecked } = screen
  // Titles without a case return undefined, which leaves the item as rowChange made it.
  switch (title) {
    case '标题':
      return asShown(screen.title)
    case FONT_SIZE:
      if (ticketType === '标题样式') return asShown(screen.title_size)
      return ticketType === '内容排版' ? asText(screen.content_size) : undefined
    case '加粗':
      return asDigit(screen.biaoti_jiacu)
    case '商品分隔线':
      return asDigit(screen.content_fgx)
    case '表头列数':
      return asText(screen.bt_cols)
    case '表尾列数':
      return asText(screen.bw_cols)
    case '小票数':
      return (
        copies && { isSelect: copies.xiaopiaoChecked, text: copies.xiaopiaoNumber, showValue: copies.xiaopiaoNumber }
      )
    case '二维码显示':
      return qrcodeChecked === undefined ? undefined : { isSelect: qrcodeChecked }
  }
}
