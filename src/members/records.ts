import type { Nullable } from '../core/records'
import type { RegionFields } from '../core/regions/regionFields'

/** What an identity card says beside the name. Dates are "yyyyMMdd". */
export interface CardFields {
  idCardNo: string
  sex: string
  nation: string
  birthday: string
  /** Who issued it. */
  organ: string
  startDate: string
  endDate: string
}

/** A member of the store. Each call answers the fields that its screens need. */
export interface MemberRecord extends Nullable<RegionFields & CardFields> {
  /** Empty for the anonymous buyer. */
  id: string
  memberName: string
  phoneNumber?: string | null
  /** Card number; "--" for the anonymous buyer. */
  memberNumber?: string | null
  firstLetter?: string | null
  address?: string | null
  /** The address, as the sale's list of members names it. */
  storeMemberAddress?: string | null
  /** "0" is a temporary member, who pays retail prices. */
  memberGrade?: string | null
  memberGradeStr?: string | null
  /** A `code` of the member types. */
  departmentTag?: number | null
  createTimeStr?: string | null
  /** The chain's stores share him in the zero-markup programme. */
  isZeroPriceMemberShare?: boolean | null

  /** Balance; display text ("1,000.00") once he was chosen as a buyer. Below 0 he owes it. */
  accountAmount: number | string
  accountScore?: number | null
  /** His score on the platform. */
  tobrixScore?: number | null
  /** What he may owe, and what he owes. */
  creditAmount?: number | null
  haveCreditAmount?: number | null
  /** Packaging deposit that the store holds for him. */
  depositAmount?: number | null
  totalConsumptionAmount?: number | null
  /** His zero-markup allowance for all crops, and how much of it is used. */
  plantingArea_Money?: number | null
  plantingArea_UseMoney?: number | null

  /** Real-name data are complete. */
  isInfoCompleted?: boolean | null
  /** The picture of his identity card: never for an address of a page, a log or a usage event. */
  idCardUrl?: string | null
  birthdayStr?: string | null
  startDateStr?: string | null
  endDateStr?: string | null

  /** The farmer's app account. */
  bindUserId?: string | null
  /** His phone differs from that of his app account: an order in the mall offers to bring them in line. */
  isUpdateStoreMmeberPhone?: boolean | null
  isBind?: boolean | null
  /** The branch store that the member belongs to. */
  branchStoreId?: string | null
  branchStoreName?: string | null
  isBrachStore?: boolean | null
  /** Sale type and id of the registered store that he was made from. */
  classify?: number | string | null
  classifyId?: string | null
  /** The registered store that he is bound to. */
  bindStoreName?: string | null
}

export interface MemberGrade {
  label: string
  value: string | number
}

export interface MemberType {
  code: number
  name: string
}

/** A crop of a member in the zero-markup programme. */
export interface MemberCropRecord {
  id: string
  cropName: string
  plantingArea_Mu?: number | null
  /** The allowance for that area, and how much of it is used. */
  plantingArea_Money?: number | null
  plantingArea_UseMoney?: number | null
}

export interface MemberOrderStatistics {
  saleNum?: number | null
  saleReturnNum?: number | null
  saleMoney?: number | null
  /** Of the last purchase. */
  saleTime?: string | null
}

/** Goods that a member took for points. */
export interface ScoreExchangeRecord {
  id: string
  goodsName?: string | null
  goodsQuantity?: number | null
  exchangeScore?: number | null
  remark?: string | null
  createTime?: string | null
}

/** A user of the farmers' app. */
export interface FarmerUser {
  id: string
  userName?: string | null
  phone?: string | null
}

/** A store registered on the platform, from which a member can be made. */
export interface RegisteredStoreEntry {
  id: string
  name?: string | null
  legalPersonName?: string | null
  storeManPhone?: string | null
  address?: string | null
  /** 1 retail, 2 wholesale, 3 both, 4 trader. */
  storeSaleType?: number | null
}

/** A registered store, as the searches by keyword answer it. */
export interface PlatformStore extends Nullable<RegionFields> {
  id: string
  name: string
  /** Its phone. */
  contactInformation?: string | null
  legalPersonName?: string | null
  address?: string | null
  enterpriseCreditCode?: string | null
  businessLicense?: string | null
}

/** Who is to be bound to a registered store. */
export interface StoreBinding {
  id: string
  /** The first search text. */
  phone?: string | null
  /** 1 a member, 2 a supplier. */
  type: 1 | 2
  /** A supplier's present name. */
  name?: string | null
}

/** What lists read of a picked partner; the picker stores the whole member or supplier. */
export interface DocumentFilterRecord {
  id?: string | null
  memberName?: string | null
  supplierName?: string | null
}
