/** The records of the two programmes: packaging that is taken back, and farm film that is handed out. */

import type { Figures, Texts } from '../core/records'
import type { MemberRecord } from '../members/records'

/** What the calls of both programmes carry as `type`: 1 is packaging, 2 farm film. */
export type Programme = 1 | 2

/** 1 is what a point records with a farmer, 2 what the central point takes over. Orders and step rules count alike. */
export type Step = 1 | 2

export interface RecyclingStepRule {
  recyclingStepsType: Step
  isSign?: boolean | null
  isUploadAttachments?: boolean | null
}

/** Whether the region lets a giver take his fee on his own bank card, and whether it insists. */
export interface RegionProceedsConfig {
  independentProceeds?: boolean | null
  isFarmerSettlement?: boolean | null
}

/** A member as a point's form knows him. */
export type PointMember = Pick<MemberRecord, 'id' | 'memberName' | 'phoneNumber' | 'departmentTag' | 'idCardUrl'>

/** A member type. */
export interface DepartmentTagType {
  code: number
  name: string
}

export interface RecyclingGoodsTypeRow {
  enumValue: number
  enumName: string
}

/** A package of a container. Its `containerType` selects the fee row. */
interface RecyclingPackage extends Texts<'specUnit'> {
  containerType: number
}

export interface RecyclingContainerRow extends Texts<'containerName'> {
  specUnit?: RecyclingPackage[] | null
}

/** What one kind of packaging is worth, by the piece or by the kilogram: the `fee` for its giver, `departmentFee` as the point's reward. */
export interface RecyclingFeeRow extends Texts<'specUnit'>, Figures<'fee' | 'departmentFee' | 'goodsCollectFee'> {
  /** Lines and stock name it `specUnitId`. */
  id: string
  containerType: number
  /** "数量" or "重量". */
  chargingtypename?: string | null
  /** It is entered late, under a date of its own. */
  isAccount?: boolean | null
  /** Its fee is neither shown nor typed. */
  isPrice?: boolean | null
  /** Of film: the farmer pays for none of it. */
  isAllSubsidy?: boolean | null
}

/** A picture or file of an order. */
export interface OrderImage {
  /** From 1. */
  orderNum: number
  imageUrl: string
  /** 1 is an attachment, 2 the signature. */
  attachmentType: 1 | 2
}

export interface RecyclingOrderLine
  extends Texts<'goodsType' | 'goodsTypeName' | 'containerName' | 'levelType' | 'specUnit' | 'specUnitId'>,
    Texts<'chargingtypename'>,
    Figures<'quantity' | 'actualFee' | 'defaultFee' | 'departmentFee' | 'goodsCollectFee'> {
  /** Film has it as a text. */
  containerType?: number | string | null
  /** 1 is counted, 2 weighed. */
  chargingtype?: number | null
  isAccount?: boolean | null
  /** Of film, whose `quantity` is the kilograms that the farmer pays for: the subsidised ones, and the mu that they serve. */
  saleQuantity?: number | null
  promotionArea?: number | null
  isAllSubsidy?: boolean | null
}

/** What a film order says of its farmer beside name and phone. `idCord`, his identity number, is the server's spelling. */
export type Claimant = Record<'idCord' | 'regionId' | 'regionName' | 'villageGroup', string>

/** What a point sends of an order with a farmer. The server works out the totals. */
export interface RecyclingOrderRequest {
  id: string
  orderType: Step
  type: Programme
  giver: string
  phone: string
  remark: string
  /** Absent for who is no member. */
  memberId?: string
  departmentTag: number
  /** The fee goes to the giver's own card. A form knows it once the region has answered. */
  isFarmerSettlementFunds?: boolean
  /** The day of a late entry, or empty. */
  addOrderTime: string
  imgList: OrderImage[]
  orderPurchaseGoods: RecyclingOrderLine[]
}

export interface RecyclingOrderRecord
  extends Texts<'orderNo' | 'createTime' | 'addOrderTime' | 'giver' | 'phone' | 'remark' | keyof Claimant>,
    Figures<'totalQuantity' | 'totalWeight' | 'defaultTotalFee' | 'actualTotalFee' | 'memberType'> {
  id: string
  /** A point's whole batch was taken over. */
  isGoodsCollect?: boolean | null
  imgList?: OrderImage[] | null
  /** The lines of an order that was asked for by its id, and of one asked for by its number. */
  orderPurchaseGoods?: RecyclingOrderLine[] | null
  items?: RecyclingOrderLine[] | null
}

export interface RecyclingOrderListRow extends Texts<'giver' | 'createTime'>, Figures<'totalFee' | 'totalQuantity'> {
  id: string
  goods?: string[] | null
}

/** One kind of packaging that a point holds. `stcokQuantity` is the server's spelling. */
export interface DepartmentBatchLine
  extends Texts<'goodsName' | 'minImgUrl' | 'chargingtypename' | 'totalUnit'>,
    Figures<'chargingtype' | 'quantity' | 'stcokQuantity' | 'totalWeight'> {
  specUnitId: string
}

/** All that a point has collected and not yet handed on. */
export interface DepartmentBatchRecord
  extends Texts<'departmentName' | 'departmentPhone' | 'totalUnit'>,
    Figures<'totalWeight' | 'totalQuantity'> {
  goodsItem?: DepartmentBatchLine[] | null
}

interface Pictured extends Texts<'containerName' | 'minImgUrl'> {
  isLimit?: boolean | null
  isEnable?: boolean | null
}

/** `quatity` is the server's spelling. */
export interface RecyclingStockRow extends Pictured, Texts<'goodsName'>, Figures<'quatity'> {
  specUnitId: string
}

export interface StockChangeRow
  extends Pictured,
    Texts<'levelType' | 'createTime'>,
    Figures<'currentStock' | 'changeStock'> {}

export type PurseRecord = Figures<'balanceAmount' | 'totalInAmount' | 'totalOutAmount'>

export interface PurseHistoryRow extends Texts<'grantTypeName' | 'remark' | 'orderTime'>, Figures<'money'> {
  id: string
  /** 1 is an expense, 2 an income, 3 an income that its remark names. */
  purseType?: number | null
}

export interface BankCardRecord
  extends Texts<'id' | 'bankCardNumber' | 'cardName' | 'bankName' | 'bankNameCode' | 'remark'> {
  isDefault?: boolean | null
}
