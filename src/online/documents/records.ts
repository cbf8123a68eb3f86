/** An order that two parties of the platform share, as the server tells it to one of them. */
import type { Figures, Nullable, Texts } from '../../core/records'

export const orderTypes = { request: 1, distribution: -1, return: 2, transfer: 3 }
export const orderStates = { open: 1, accepted: 2, shipped: 3, done: 4, cancelled: 5 }

/** The `orderStateName` under which the lines of an order may still be changed. */
export const NOT_TAKEN = '未接订单'
/** The `opState` of a web-shop delivery that may be shipped. */
export const READY_TO_SHIP = 2

type Flags<Name extends string> = Nullable<Record<Name, boolean>>

export interface OnlineOrderLine
  extends Texts<'specPackage' | 'packageUnit' | 'unit' | 'wareHouseId'>,
    /** The package in the catalogue of the store that made the order, and in that of the store that got it. */
    Texts<'sourceGoodsId' | 'targetGoodsId'>,
    /** A line that was removed stays, with a quantity of 0. */
    Figures<'goodsPrice' | 'quantity'>,
    Flags<'isLimit' | 'isEnable' | 'isZeroPriceGoods'> {
  id: string
  goodsName: string
}

export interface OnlineOrderRecord
  extends Texts<'orderNo' | 'orderStateName' | 'orderTime' | 'createName' | 'accountPhone' | 'wareHouseId'>,
    Texts<'remark' | 'cancelReason' | 'transactionNo'>,
    /** Who made it, and the record that stands for him in the books of the store that got it. */
    Texts<'sourceStoreId' | 'sourceStoreName' | 'sourceMemberId' | 'sourceMemberName'>,
    Texts<'targetStoreId' | 'targetStoreName' | 'targetMemberId'>,
    /** The branch that a transfer goes to. */
    Texts<'toSourceStoreId' | 'toSourceStoreName'>,
    /** `opState` is 0 unless the asking store takes the next step; `sourcePlatform` tells a direct link. */
    Figures<'orderType' | 'orderState' | 'opState' | 'sourcePlatform'>,
    Figures<'totalAmount' | 'totalDiscountAmount' | 'payAmount' | 'actualPayAmount' | 'uppaidAmount' | 'accountAmount'>,
    /** Placed by a farmer in the web shop; and he has asked for delivery. */
    Flags<'isPripheryStore' | 'isDistributionOrder'>,
    Flags<'isAbleCancel' | 'isCancel' | 'isOnLinePay'> {
  id: string
  stateHis?: (Figures<'orderState'> & Texts<'createTimeStr'>)[] | null
  detailsList?: OnlineOrderLine[] | null
}

/** Comes beside a web-shop order with delivery. */
export type DeliveryAddress = Texts<'receiveUser' | 'receivePhone' | 'receiveAddress'>

/** What the receiving branch of a transfer does not carry yet. */
export type MissingGoods = { goodsId: string } & Texts<'goodsName' | 'specifications'>
