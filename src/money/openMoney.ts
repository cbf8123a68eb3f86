/** Money that was taken, or may have been, and is not known to be booked: how every way of taking money speaks of it. */

/** What each of them answers when the home page asks (`home/today/OpenMoneyLines.tsx`). */
export interface OpenMoney {
  id: string
  /** Partner, goods and sum. */
  summary: string
  /** What is known of it, in a few words. */
  state: string
  /** Opened, it takes the matter up. */
  page: string
}

export const moneyState = (isPaid: boolean) => (isPaid ? '已收款，待入账' : '收款结果待核对')

/** After a lost answer nobody may be told that it is not booked: he might hand the money back. */
export const unbookedWords = (document: string, mayBeBooked: boolean) =>
  mayBeBooked
    ? { state: `款项已收，但没有收到提交结果，${document}可能已经生成！`, dismissal: '已核对，不再提交' }
    : { state: `款项已收，但${document}没有提交成功！`, dismissal: '已退款，不再提交' }
