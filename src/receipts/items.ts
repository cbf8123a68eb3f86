/** What printing, the designer and its preview all read of a template's items. */
import type { ReceiptTemplateItem } from './records'

type Named = Pick<ReceiptTemplateItem, 'title' | 'titleAlias'>

/** Templates also hold the text "null" where the store has no label of its own. */
export const aliasOf = ({ titleAlias }: Named) => (titleAlias && titleAlias !== 'null' ? titleAlias : '')

export const label = (item: Named) => aliasOf(item) || item.title

/** The title of the server's placeholder; the labels that a store adds carry a number behind it. */
export const CUSTOM_LABEL = '自定义标签'

export const isCustomLabel = (title: string) => title.includes(CUSTOM_LABEL)

export const FONT_SIZE = '字体大小'

export const findItem = (items: ReceiptTemplateItem[], section: ReceiptTemplateItem['ticketType'], title: string) =>
  items.find(item => item.ticketType === section && item.title === title)
