/** Sales, purchases and their returns as the server keeps them. */

import type { Figures, Nullable, Texts } from '../core/records'
import type { Amount } from '../core/values/money'

/** `orderState` of a document that is no longer as it was made; 1 is normal. */
export const CANCELLED = 2
export const PARTLY_RETURNED = 3

export interface CancelRequest {
  id: string
  /** "1" in cash, "2" kept on the partner's account. */
  refundMethod: string
  orderTime: string
}

export type DocumentHead = { id: string } & Texts<'orderNo' | 'createTimeStr'>

/** What every line of a document tells of its goods. */
export type LineGoods = { goodsName: string } & Texts<'specifications' | 'packageUnit' | 'wareHouseId'> &
  Nullable<Record<'isGift' | 'isLimit' | 'isEnable' | 'isZeroPriceGoods', boolean>>

type SaleAmounts = Figures<'totalAmount' | 'payAmount' | 'accountDeductibleAmount' | 'actualPayAmount'>

export type SaleDocumentRow = DocumentHead &
  SaleAmounts &
  Figures<'orderState'> &
  Texts<'storeMemberName' | 'payType' | 'goodsNameList'>

export interface SaleLine
  extends LineGoods,
    Texts<'specPackage' | 'goodsCode' | 'goodsGuidCode' | 'giftName' | 'giftGoodsParentId' | 'useMedication'>,
    Figures<'goodsType' | 'originalPrice' | 'memberAmount' | 'goodsDeposit' | 'returnQuantity'> {
  id: string
  /** A suit may have none. */
  goodsId?: string | null
  /** What the buyer still holds. */
  quantity?: number | null
  /** Of one unit: as it was charged, and after the sale's discount. */
  goodsPrice?: number | null
  goodsDealPrice?: number | null
  /** Points of the whole line. */
  score?: number | null
  /** Of a suit: its parts, with their units in the whole line and their prices within one suit. */
  list?: SaleSuitPart[] | null
}

export type SaleSuitPart = SaleLine & Texts<'minGoodsId' | 'goodsSuitId' | 'goodsSuitName'>
export type SaleSuit = SaleLine & { list: SaleSuitPart[] | null }

/** The crop that a document's goods are for, and how each is used; `isShow` puts it on the receipt. */
export interface Prescribed {
  pest?:
    | (Texts<'plantName' | 'growthPhaseName' | 'pestName'> & Nullable<{ dosage: number | string; isShow: boolean }>)
    | null
  recipelList?: (Texts<'goodsName' | 'usageMethod' | 'consideration'> & Nullable<{ isShow: boolean }>)[] | null
}

/** What a sale and its return both say. Points and balance of the member are those of today. */
type SaleSide = DocumentHead &
  Texts<'orderTypeName' | 'createName' | 'remark' | 'qrUrl' | 'salemanName' | 'salemanPhone'> &
  Texts<'storeMemberName' | 'storeMemberPhone' | 'storeMemberAddress'> &
  Figures<'totalScore' | 'memberTotalScore' | 'memberTotalAmount'>

export interface SaleDocumentInfo
  extends SaleSide,
    SaleAmounts,
    Prescribed,
    Texts<'orderStateName' | 'imgUrl' | 'onlineOrderId'>,
    Figures<'orderType' | 'orderState' | 'memberAmount' | 'totalDiscountAmount' | 'payEndAccountDeductibleAmount'>,
    Figures<'returnPayAmount' | 'depositAmount' | 'actualDepositAmount'> {
  /** Change from 0 up, a debt below. */
  uppaidAmount?: number | null
  saleGoods?: SaleLine[] | null
  saleSuitGoods?: SaleSuit[] | null
}

export interface GoodsLedgerTemplate extends Texts<'name' | 'imgUrl'> {
  id: number | string
  isIsFold100?: boolean | null
}

export interface GoodsLedgerExportRequest {
  year: string
  month: string
  templateId: number
  isFold100?: boolean | null
}

export type SaleReturnListRow = DocumentHead &
  Texts<'storeMemberName' | 'goodsNameList'> &
  Figures<'totalAmount' | 'returnAmount'>

/** `goodsCostPrice` is the sale's unit price. */
export type ReturnedGoods = LineGoods & Figures<'quantity' | 'goodsCostPrice' | 'goodsRetrunPrice' | 'goodsSumPrice'>

export interface SaleReturnDocumentInfo
  extends SaleSide,
    Texts<'saleOrderNo' | 'refundMethodName'>,
    Figures<'totalReturnAmount' | 'returnAmount'> {
  saleReturnGoods?: ReturnedGoods[] | null
  saleReturnGoodsSuit?:
    | (ReturnedGoods & Nullable<{ returnQuantity: number; saleReturnGoods: ReturnedGoods[] }>)[]
    | null
}

/** The answer to a return that was booked. */
export type BookedSaleReturn = Texts<'orderNo' | 'salemanName' | 'salemanPhone' | 'qrUrl'> &
  Figures<'memberScore' | 'memberAmount'>

/** What a purchase and a return to a supplier both say. */
export type SupplierSide = DocumentHead &
  Prescribed &
  Texts<'createName' | 'remark' | 'qrUrl'> &
  Texts<'storeSupplierName' | 'storeSupplierPhone' | 'storeSupplierContactName' | 'storeSupplierAddress'> &
  Figures<'totalAmount' | 'uppaidAmount' | 'orderType'>

export type SupplierDocumentRow = DocumentHead & Texts<'storeSupplierName' | 'goodsNameList'>

/** One that an online order made cannot be cancelled here. */
type PurchaseState = Figures<'orderState' | 'payAmount' | 'actualPayAmount'> & Texts<'onlineOrderId'>

export type PurchaseDocumentRow = SupplierDocumentRow & PurchaseState

type CostedGoods = LineGoods & Texts<'wareHouseName'> & Figures<'quantity' | 'goodsPurchasePrice'>

export interface PurchaseDocumentInfo
  extends SupplierSide,
    PurchaseState,
    Figures<'totalDiscountAmount' | 'accountDeductibleAmount' | 'memberAmount'> {
  /** `expirationStartDate` is the production date. */
  purchaseGoods?: (CostedGoods & Texts<'expirationStartDate' | 'expirationEndDate'>)[] | null
}

export type PurchaseReturnDocumentRow = SupplierDocumentRow & Figures<'actualAmount'>

export interface PurchaseReturnDocumentInfo
  extends SupplierSide,
    Texts<'purchaseOrderNo' | 'refundMethodName'>,
    Figures<'returnAmount'> {
  purchaseReturnGoods?: (CostedGoods & Figures<'goodsRetrunPrice' | 'goodsSumPrice'>)[] | null
}

/** How many of a goods go back, and at what price. */
export interface Choice {
  count: number | string
  price: Amount
}
