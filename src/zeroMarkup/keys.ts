import { chosenLines, json, list, perSession, perUser, record, spare, text } from '../core/storage/keyForms'
import type { GoodsRecord } from '../goods/records'
import type { MemberCropRecord, MemberRecord } from '../members/records'
import type { ZeroPriceCropGoodsRecord } from './records'

export const zeroKeys = {
  ...perUser({
    // The binding of a crop while it is changed: written by the crop list, removed when it is saved or left.
    bindGoodsList: chosenLines<ZeroPriceCropGoodsRecord>('goodsId'),
    /** Their ids, for the host. */
    sureBindlist: json<string[]>(Array.isArray),
    /** The crop that the two belong to, and the ids that it had when its binding was fetched. */
    bindCropId: text,
    boundBefore: json<string[]>(Array.isArray),
    /** The goods that the binding page has shown, for the host. It outlasts a cancel. */
    zeroPriceGoods: spare(list<GoodsRecord>('id')),
  }),
  ...perSession({
    /** The buyer's crop that the cart is for, its id, and what is left of its allowance; the picker writes them. */
    crop_info: record<MemberCropRecord>('id', 'cropName'),
    zeroPriceCropId: text,
    cropCanUseMoney: text,
    /** The member whom the report of documents is narrowed to, until that is left by its back button. */
    selectMember: record<MemberRecord>('id'),
  }),
}
