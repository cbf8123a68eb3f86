import type { MemberRecord } from '../members/records'

/** A crop of the programme, as it is added and edited. Amounts travel as the texts of their fields. */
export interface CropRequest {
  /** Made by the client. */
  id: string
  cropName: string
  /** Yuan for one mu. */
  onePrice: string
  oneUnit: '亩'
  /** Harvests a year. */
  yearSomeCooked: string
  bigType: string
  smallType: string
  /** The planting season, "YYYY-MM-DD". */
  plantStartDate: string
  plantEndDate: string
  /** In use. */
  state: boolean
}

/** A crop of the programme as the server lists it. Its days may have a time behind them. */
export interface ZeroPriceCropRecord {
  id: string
  cropName?: string | null
  onePrice?: string | number | null
  yearSomeCooked?: string | number | null
  bigType?: string | null
  smallType?: string | null
  plantStartDate?: string | null
  plantEndDate?: string | null
  state?: boolean | string | null
  createTime?: string | null
}

/** One package level that is bound to a crop. */
export interface ZeroPriceCropGoodsRecord {
  goodsId: string
  goodsName?: string | null
  specPackage?: string | null
  retailPrice?: number | null
}

/** A member as the sale lists him and hands him on, with phone and identity number masked. */
export interface MaskedMember extends MemberRecord {
  CopyphoneNumber?: string
  CopyidCardNo?: string
}

/** What one store of the chain has sold without markup. */
export interface BranchSalesRow {
  branchStoreName?: string | null
  orderCount?: number | null
  saleMoney?: number | null
  /** The share of it that the asked percentage makes. */
  subsidyMoney?: number | null
}

/** A goods that the reports can be narrowed to. */
export interface ReportGoods {
  id: string
  goodName?: string | null
  specPackageStr?: string | null
  maxUnit?: string | null
}
