/** The cart of a sale: one line for each goods id. */
import type { LineFacts } from '../../cart/lines'
import type { WarehouseRecord } from '../../stock/records'
import type { Price } from '../prices'
import type { CartLine, PickerRow } from '../records'

/** The line that a goods begins with. */
export const newLine = (row: PickerRow): CartLine => ({ ...row, isGift: false, selectCount: 1 })

export const isPriced = ({ retailPrice, memberPrice }: PickerRow) => Boolean(retailPrice && memberPrice)

/** Without a price where none is shown. */
export const lineFacts = (line: CartLine, price?: Price | 'costPrice'): LineFacts => ({
  name: line.goodsName,
  specifications: line.specifications,
  unit: line.packageUnit,
  count: line.selectCount,
  price: price && line[price],
  goods: line,
})

const contents = ({ goodsSuitList }: PickerRow) => goodsSuitList?.map(part => `${part.id}×${part.quantity}`).join()

/**
 * The stock of newly loaded rows reaches the lines of their goods, with its place: a cart's own warehouse may be gone.
 * Parts of a suit may come from several, so what lies in one of the `others` stays there.
 */
export const renewStock = (cart: CartLine[], rows: PickerRow[], others: WarehouseRecord[]): CartLine[] =>
  cart.map(line => {
    const row = rows.find(({ id }) => id === line.id)
    if (!row || others.some(({ id }) => id === line.wareHouseId)) return line
    // A colleague has put other goods into the suit, and the price was for those before.
    if (contents(row) !== contents(line)) return { ...line, ...row, isGift: false }
    const parts = line.goodsSuitList && { goodsSuitList: row.goodsSuitList, isIncomplete: row.isIncomplete }
    const { goodsQuantity, wareHouseId, childId } = row
    return { ...line, goodsQuantity, wareHouseId, childId, ...parts }
  })
