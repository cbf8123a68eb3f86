import { checkMenuPermission } from '../../account/menu'
import { inCart, type LinePlace, onRow } from './lineRules'
import type { StockRow } from './returnCart'

/** What tells apart the pickers of goods that leave a warehouse for a supplier or another branch. */
export interface PickerProfile {
  priceName: string
  /** The dialog of a line, from its row and from the cart. */
  onRow: LinePlace
  inCart: LinePlace
  /** The whole warehouse comes in one answer, and is filtered by class alone. */
  loadsAll?: boolean
  offersZeroMarkup(): boolean
  /** Prices are shown only to a store that may see costs. */
  asksRightToPrices?: boolean
  /** What a new line holds beyond the common fields. */
  ownFields?(row: StockRow, hidesPrices: boolean): object
}

export const purchaseReturnPicker: PickerProfile = {
  priceName: '退货价',
  onRow,
  inCart,
  // Only the head of the zero-markup programme may send its goods back.
  offersZeroMarkup: () => checkMenuPermission('/zeroPriceCrop'),
}
