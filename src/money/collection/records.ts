export interface CollectionReceipt {
  receiptType: string
  payAmount: string | number
  remark: string
  memberName?: string | null
  memberType?: string | null
}

/** What a page wants collected, and how that is booked afterwards. */
export interface Wish {
  /** In yuan. */
  money: string | number
  /** What the clerk calls it: "陈大山的预收款". */
  name: string
  /** Equal for two wishes that may be the same one: who pays, what for and how much. */
  matter: string
  /** Tells one filling of a form from the next. */
  formId: string
  /** The booking gets the payment's `id`, and its `payType` where the body has such a field. */
  body: object
  /** Printed once it is booked. */
  receipt?: CollectionReceipt
}

/** Where collections are booked, and the page that takes up what is left of each kind. */
export const settlingPages = {
  '/Api/StoreInCome/Add': 'scanReceive',
  '/Api/CreditBill/Add': 'zijin_wodezhangkuan_vip_list',
}

export type BookingUrl = keyof typeof settlingPages

/** The charge of one scan, from before it is sent until it is booked or known to be unpaid. */
export interface Charge extends Wish {
  id: string
  /** Where it is booked. */
  url: BookingUrl
  time: string
  /** The service has answered its request. */
  hasArrived?: boolean
  /** Charged, and not booked yet. */
  paid?: { payType: string }
}
