/** The short codes on the labels of the bags in which collected packaging travels. */

export const BAD_CODE = '溯源码不符合标准'

/** What may be registered and bound. */
export const isTraceCode = (text: string) => text.length >= 1 && text.length <= 20

/** What may be looked up, which is less. */
export const isLookupCode = (text: string) => /^[a-z\d]{1,19}$/i.test(text)

/** As requests carry them. */
export const codeNoListOf = (codes: string[]) => codes.map(codeNo => ({ codeNo }))

export const followTypes: Record<number, string | undefined> = {
  1: '绑定',
  2: '交货',
  3: '收货',
  4: '入库',
  5: '出库',
  6: '运输',
  7: '处理',
}
