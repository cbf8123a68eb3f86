/** What both lists show of a manufacturer's activity. In the region's list `id` is the activity's. */
export interface RegionActivityRecord {
  id: string
  activityName?: string | null
  approvalStatus?: number | null
  approvalDate?: string | null
  createUserName?: string | null
  storeName?: string | null
  manufactorName?: string | null
}

/** An activity that the store has joined; `id` is its participation. */
export interface StoreActivityRecord extends RegionActivityRecord {
  activityId: string
  manufactorId?: string | null
}

interface DescribedGoods {
  goodsType?: number | null
  /** The detail type. */
  classificationName?: string | null
  registrationNo?: string | null
}

export interface ActivityGoodsRecord extends DescribedGoods {
  id: string
  goodsName?: string | null
  placeAddress?: string | null
  remarks?: string | null
  /** The change that the manufacturer recorded for it. */
  optionType?: number | null
}

export interface ActivityDetailRecord {
  activityName?: string | null
  activityOrganizationName?: string | null
  activityStartDate?: string | null
  activityEndDate?: string | null
  isRetail?: boolean | null
  isWholesale?: boolean | null
  activityStatus?: number | null
  activityGoodsList?: ActivityGoodsRecord[] | null
  activityContent?: string | null
}

/** One of the store's own goods that may stand for a goods of the activity. */
interface LocalGoodsCandidate {
  goodsId: string
  baseGoodsId: string
  goodsName?: string | null
  specMetering?: number | string | null
  specUnit?: string | null
  packageUnit?: string | null
  selectSpecs?: string | null
  /** Bound on the server, or chosen here since. */
  isBindItem?: boolean | null
}

/** A goods of the activity, and the own goods that the server proposes for it. */
export interface CompareGoodsRecord extends DescribedGoods {
  activityGoodsId: string
  activityGoodsName?: string | null
  isBind?: boolean | null
  /** The store has to create it. */
  isAdd?: boolean | null
  bindId?: string | null
  details?: LocalGoodsCandidate[] | null
}

export interface BindGoodsLine
  extends Pick<CompareGoodsRecord, 'bindId' | 'activityGoodsId' | 'activityGoodsName'>,
    Pick<LocalGoodsCandidate, 'goodsId' | 'baseGoodsId' | 'goodsName'> {
  organizationId?: string | null
}
