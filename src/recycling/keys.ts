import type { RecyclingPointRecord } from '../account/records'
import { flow } from '../core/storage/flow'
import {
  anyRecord,
  chosenLines,
  drafts,
  flag,
  json,
  list,
  perSession,
  persistent,
  perUser,
  record,
  text,
} from '../core/storage/keyForms'
import type { MemberRecord } from '../members/records'
import type { Salesman } from '../sale/checkout/checkoutState'
import type { DepositCartLine, RefundDraft } from './deposits/records'
import type { FormLine, Giver, MemberTypeChoice } from './form/orderForm'
import type { RecyclingRecord } from './ownRecords/record'
import type { Claimant, RecyclingContainerRow, RecyclingFeeRow, RegionProceedsConfig } from './records'
import type { KeptLine } from './takeOver/batch'

export const recyclingKeys = {
  ...persistent({
    /** The fee rows that an order form has fetched last. Only written. */
    specUnitList: list<RecyclingFeeRow>('id'),
  }),
  ...perUser({
    /** He knows that the packaging of his refunds gets no collection order. */
    toldOfNoPoint: flag,
    /** The film unit, or else the store: the film list keeps it for its form, and removes it when it is left. */
    plasticFilmSubsidyStore: anyRecord<RecyclingPointRecord>(),
  }),
  ...perSession({
    /** What stands in the form of one of the store's own records, while its member is picked. A new one has no id. */
    saveGoods: json<RecyclingRecord>(value => Array.isArray((value as RecyclingRecord | null)?.items)),
    /** Address of the last signature, written by its page. */
    imgPng: text,
    /** Whose `imgPng` and `uploadImg` are: see `pictures/useOrderPictures.ts`. */
    picturesOf: text,
    /** The containers that an order form has fetched. Only written. */
    specUnitArr: list<{ goodsType: number; typeList: RecyclingContainerRow[] }>('goodsType'),
  }),
}

/** One order is entered, or one batch taken over. Its list, or the scan of the point's code, begins the next. */
export const orderFlow = flow('recyclingOrder')

export const recyclingDrafts = drafts({
  /** The member picked for one of the store's own records, by its id; a new one has the empty id. */
  recovery_memeber: record<MemberRecord>('id'),
  /** What was set at the checkout of a refund, for its run. */
  refundTyped: record<RefundDraft>('salesman'),
  /** What the central point had accepted of a point's batch when it went for the signature. */
  itemAdjustQuantity: list<KeptLine>('specUnitId'),
})

/** What stands in an order form, for its `formOwner`. */
export const orderFormDrafts = drafts({
  orderPurchaseGoods: chosenLines<FormLine>('key'),
  departmentTagList: record<MemberTypeChoice>('value'),
  giverTyped: record<Giver>('giver', 'phone', 'remark'),
  newParms: record<Claimant>('idCord', 'regionId', 'regionName', 'villageGroup'),
  /** The giver takes the fee on his own card. */
  dependentReceive: flag,
  /** What the region had said of that: the switch stands from the first moment after the signature. */
  regionProceeds: anyRecord<RegionProceedsConfig>(),
})

/** A refund of deposits. `endRefund` removes its cart and its member; the checkout writes the salesman anew. */
export const depositKeys = perSession({
  yajin_gwc: chosenLines<DepositCartLine>('id', 'goodsName', 'selectCount'),
  /** The cart's total, not rounded. */
  depositAmount: json<number>(Number.isFinite),
  yajin_memeber: record<MemberRecord>('id'),
  yajin_yw_memeber: record<Salesman>('id'),
})

export const refundFlow = flow('depositRefund')
