import {
  anyRecord,
  flag,
  jsonText,
  list,
  perSession,
  persistent,
  perUser,
  record,
  text,
} from '../core/storage/keyForms'
import type { NewGoods } from './creation/newGoods'
import type { GoodsBaseRecord, GoodsBaseSearch, GoodsPriceRecord, GoodsRecord, RegionDepositConfig } from './records'

export const goodsKeys = {
  ...persistent({
    // Switches of this device, set by the settings screen.
    /** The packaging-deposit switch; set by the home page too, where the region runs a programme. */
    yajinKg: flag,
    /** Scanned traceability codes are checked against the black list, and against codes already sold. */
    QRLimit: flag,
    QRSale: flag,
  }),
  ...perUser({
    /** The region's deposit programme, written by the home page at each visit; absent where there is none. */
    regionDeposit: record<RegionDepositConfig>('projectType'),

    /** The goods opened from the goods list, with its higher levels in `children`. */
    wdspDetails: record<GoodsRecord>('id', 'goodsName'),
    /** Its row as the list has it, from which the detail without markup takes the shelf states. */
    goodsliststate: record<GoodsRecord>('id', 'goodsName'),
    /** Prices of each level of the goods on the detail page, for its trade records. */
    goodsRecordInfo: list<GoodsPriceRecord>('packageLevel'),
    /** The goods whose comment is being written; the goods list sets it, the comment page removes it. */
    comment: record<{ id: string; goodsName: string }>('id', 'goodsName'),
  }),
  ...perSession({
    /** Id of the largest package level of the goods opened from the goods list, empty for one level; for the host. */
    dataDelId: text,
    /** Lines of the smart-bookkeeping order that wants a goods chosen, and the goods that was. */
    newIntelligentAccountingListGoods: list<{ goodsId: string | number }>('goodsId'),
    toChooseGoodsRecord: record<GoodsRecord>('id', 'goodsName'),
    /** What the goods editor looks for in the goods base; the choice page rewrites it and removes it on the way back. */
    editGoodsMore: record<GoodsBaseSearch>('goodsName'),
    /** What was chosen there; the editor takes it once. */
    scanListChooseGoods: anyRecord<GoodsBaseRecord>(),
    /** The goods of the goods base whose details are shown. */
    editGoodsBaseMes: anyRecord<GoodsBaseRecord>(),
    /** The goods of the goods base whose details are shown before an import. */
    goodsBaseMes: anyRecord<GoodsBaseRecord>(),

    // The form of a new goods, over a trip to the goods base. Removed when the goods is saved or given up.
    /** What was last looked for; the gift list begins with it too. */
    addGoodsMes: anyRecord<GoodsBaseSearch>(),
    /** What was chosen. */
    addGoods: anyRecord<GoodsBaseRecord>(),
    /** The form as it was left, for a return without a choice. */
    huitian: anyRecord<Partial<NewGoods>>(),
    /** A scanned traceability address that has found no goods yet, for the one that is chosen. */
    ewCode: jsonText,
  }),
}

/** A new goods is saved or given up: nothing of it may fill the next one. */
export function forgetNewGoods() {
  const { addGoods, addGoodsMes, huitian, ewCode } = goodsKeys
  for (const key of [addGoods, addGoodsMes, huitian, ewCode]) key.remove()
}
