import { chosenLines, list, perSession, perUser, record } from '../core/storage/keyForms'
import type { GoodsAddBody } from '../goods/creation/goodsAdd'
import type { StockLine } from '../stock/records'
import type { Count, CreatedLevel, GiftLine } from './records'

// Only what tells the two apart. The sale and the delivery know the rest of their lines.
const soldLines = chosenLines<StockLine & { selectCount: Count }>('id', 'goodsName', 'selectCount')
const deliveredLines = list<{ specUnitId: string; checked?: boolean }>('specUnitId', 'checked')

export const cartKeys = {
  ...perUser({
    /** Goods created for the purchase being written, until its picker goes on or is given up. */
    addGoodsArr: list<CreatedLevel>('goodsName', 'packageLevel'),
  }),
  ...perSession({
    /**
     * The retail cart, or the packaging chosen for a `delivery` note. Neither sees the other's lines, nor misses them.
     * `sale/leaving.ts` removes what a sale leaves behind.
     */
    xs_ls_gwc: {
      sale: {
        ...soldLines,
        read: (kept: string) => (deliveredLines.read(kept)?.length ? undefined : soldLines.read(kept)),
      },
      delivery: deliveredLines,
    },
    /** The member who buys at retail, chosen on the member picker; the checkout and its checks read it. */
    xs_ls_memeber: record<{ id: string }>('id'),
    /** What the beginner's tour has put into its cart: a count, and its price. */
    obj: record<{ spsl: number; money: number }>('spsl', 'money'),
    /** The gifts of a retail sale, which go with their lines; also those that a purchase has yet to take into its cart. */
    xs_ls_zp: chosenLines<GiftLine>('id', 'goodsName', 'selectCount', 'giftGoodsParentId'),
    /** The goods picked as a gift, until the gift form has taken or dropped it. */
    addZengPing: record<StockLine>('id', 'goodsName'),
  }),
}

/** Before a gift form opens: one left by the device's back key still has its goods, perhaps of another warehouse. */
export const forgetGiftGoods = cartKeys.addZengPing.remove

/** The purchase picker finds the levels of a created goods by their description, and buys those with a quantity. */
export const offerNewGoods = ({ diffFields }: GoodsAddBody) =>
  cartKeys.addGoodsArr.set([...(cartKeys.addGoodsArr.get() ?? []), ...diffFields])
