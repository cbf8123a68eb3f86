/** The receipt of an online return or a transfer. It has the template of a return to a supplier, in whose lines a branch stands too. */

import type { ReturnPaper } from '../../documents/purchaseReturns/ReturnOrder'
import { firstPrint } from '../../documents/purchaseReturns/receipt'
import { purchaseReturnRequest } from '../../documents/purchaseReturns/request'

const HIDDEN = '****'

export const outgoingReceipt =
  (OrderTypeName: string, hidesPrices: () => boolean): ReturnPaper =>
  ({ lines, terms, supplier, answer }, settings) => {
    const orderNo = answer.data as string | null
    const paper = firstPrint({ request: purchaseReturnRequest(lines, terms), supplier, orderNo }, settings)
    const hidden = (...names: string[]) => Object.fromEntries(hidesPrices() ? names.map(name => [name, HIDDEN]) : [])
    return {
      ...paper,
      values: { ...paper.values, OrderTypeName, TotalDiscountAmount: '', ...hidden('totalAmount', 'returnAmount') },
      listGoods: paper.listGoods.map(row => ({
        ...row,
        ...hidden('goodsPurchasePrice', 'goodsRetrunPrice', 'goodsSumPrice'),
      })),
    }
  }
