/** A member of the store, as the sale screens list and keep him. */
export interface MemberRecord {
  /** Empty for the anonymous buyer. */
  id: string
  memberName: string
  phoneNumber?: string | null
  idCardNo?: string | null
  /** Card number; "--" for the anonymous buyer. */
  memberNumber?: string | null
  firstLetter?: string | null
  /** Balance; display text ("1,000.00") once he was chosen as a buyer. Below 0 he owes it. */
  accountAmount: number | string
  accountScore?: number | null
  /** "0" is a temporary member, who pays retail prices. */
  memberGrade?: string | null
  /** Real-name data are complete. */
  isInfoCompleted?: boolean | null
  storeMemberAddress?: string | null
  regionId?: string | null
  /** The farmer's app account. */
  bindUserId?: string | null
  isBind?: boolean | null
  /** The branch store that the member belongs to. */
  branchStoreId?: string | null
}
