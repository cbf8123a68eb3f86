/** How a picker orders its rows, as it is stored. What a `type` means is the picker's own affair. */
export interface SortChoice {
  type: string
  sort: 'up' | 'down'
}

/** An order that the clerk may choose, with what its two directions are called. */
export interface SortOrder extends Record<SortChoice['sort'], string> {
  type: string
  /** The direction of the first tap; the next one turns it. */
  first: SortChoice['sort']
}

export const nextSort = (current: SortChoice, { type, first }: SortOrder): SortChoice => ({
  type,
  sort: current.type !== type ? first : current.sort === 'up' ? 'down' : 'up',
})
