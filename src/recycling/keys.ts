import { flow } from '../core/flow'
import { anyRecord, chosenLines, drafts, flag, list, perSession, persistent, record, text } from '../core/keyForms'
import type { FormLine, Giver, MemberTypeChoice } from './form/orderForm'
import type { RecyclingContainerRow, RecyclingFeeRow, RegionProceedsConfig } from './records'
import type { KeptLine } from './takeOver/batch'

export const recyclingKeys = {
  ...persistent({
    /** The fee rows that an order form has fetched last. Only written. */
    specUnitList: list<RecyclingFeeRow>('id'),
  }),
  ...perSession({
    /** Address of the last signature, written by its page. */
    imgPng: text,
    /** Whose `imgPng` and `uploadImg` are: see `pictures/useOrderPictures.ts`. */
    picturesOf: text,
    /** The containers that an order form has fetched. Only written. */
    specUnitArr: list<{ goodsType: number; typeList: RecyclingContainerRow[] }>('goodsType'),
  }),
}

/** One order is entered. Its list begins the next. */
export const orderFlow = flow('recyclingOrder')

export const recyclingDrafts = drafts({
  // What stands in an order form, for its `formOwner`.
  orderPurchaseGoods: chosenLines<FormLine>('key'),
  departmentTagList: record<MemberTypeChoice>('value'),
  giverTyped: record<Giver>('giver', 'phone', 'remark'),
  /** The giver takes the fee on his own card. */
  dependentReceive: flag,
  /** What the region had said of that: the switch stands from the first moment after the signature. */
  regionProceeds: anyRecord<RegionProceedsConfig>(),
  /** What the central point had accepted of a point's batch when it went for the signature, for that point. */
  itemAdjustQuantity: list<KeptLine>('specUnitId'),
})
