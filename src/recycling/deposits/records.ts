/** Packaging deposits as the server keeps them: taken with a sale, and paid back by a refund of their own. */
import type { Figures, Texts } from '../../core/records'
import type { SaleDocumentInfo } from '../../documents/records'
import type { Salesman } from '../../sale/checkout/checkoutState'

/** A package level that carries a deposit. Of one member: once for each deposit that he has paid for it. */
export interface DepositGoodsRow
  extends Texts<'specPackage' | 'packageUnit' | 'goodsTypeName'>,
    Texts<'firstLetter' | 'goodsCode' | 'goodsQrCode' | 'goodsGuidCode'>,
    Figures<'deposit' | 'goodsCodeType'> {
  id: string
  goodsName: string
  /** Only in a member's rows: how many he may still bring back. */
  saleCount?: number | null
}

export interface DepositCartLine extends DepositGoodsRow {
  /** The deposit of its row, which finds it by that: another may be typed at the checkout. */
  paid: DepositGoodsRow['deposit']
  /** A fraction that was typed into a line is a text with three decimals, and is sent so. */
  selectCount: number | string
  isGift: false
  /** The labels of pieces that were scanned. */
  qrCodeList?: string[]
  // Stored with the checkout's lines, as with a sale's.
  haveGift?: false
  showRetailPrice?: boolean
}

export interface DepositRefundRequest {
  id: string
  userName: string
  userPhone?: string | null
  userId: string
  depositGoods: { goodsId: string; quantity: number | string; deposit: number; depositAmount: number }[]
  /** Empty for the anonymous member. */
  storeMemberId: string
  /** Due, and paid out. Unlike all other amounts these two are texts, and may be grouped: "1,250.00". */
  totalAmount: string
  actualAmount: string
}

export interface DepositRefundLine
  extends Texts<'goodsId' | 'specifications' | 'giftName'>,
    Figures<'quantity' | 'deposit' | 'depositAmount' | 'returnQuantity' | 'originalPrice' | 'goodsPrice'> {
  goodsName: string
}

/** It is printed like a sale, with whichever of a sale's fields the server fills. */
export interface DepositRefundDocument
  extends Omit<SaleDocumentInfo, 'saleGoods' | 'saleSuitGoods'>,
    Texts<'userName' | 'createTime'>,
    Figures<'actualAmount'> {
  orderDepositGoods?: DepositRefundLine[] | null
}

/** The two values of `depositType` that have a document to open. */
export const [TAKEN, REFUNDED] = [1, 4]

export interface DepositFlowRow
  extends Texts<'orderNo' | 'storeMemberName' | 'createTime' | 'depositTypeName'>,
    Figures<'depositType' | 'totalAmount' | 'actualAmount'> {
  /** Of the document behind it. */
  id: string
}

export interface DepositFeeRow
  extends Texts<'chargingtypename' | 'specUnit' | 'levelType' | 'containerName'>,
    Figures<'goodsType' | 'chargingtype' | 'spec' | 'defaultFee' | 'departmentFee' | 'containerType' | 'goodsWeight'> {
  id: string
}

/** What was set at the checkout of a refund, while its `lines` are the same. */
export interface RefundDraft {
  salesman: Salesman
  lines: string
  typed?: string
  /** A typed amount has given way to what is due. */
  isSetAnew?: boolean
}
