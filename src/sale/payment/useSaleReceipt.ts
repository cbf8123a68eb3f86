import { useState } from 'react'
import { device } from '../../core/host'
import { $http } from '../../core/server'
import { isPassing } from '../../members/buyer'
import { receiptsKeys } from '../../receipts/keys'
import { printTo } from '../../receipts/print'
import { constructPrintData, copiesWithDebt, readTemplate } from '../../receipts/receipt'
import type { ReceiptTemplateItem } from '../../receipts/records'
import { xiaopiaoData_xiaoshou } from '../../receipts/settings'
import type { BookedOrder, Sale } from './payment'
import { saleReceiptGoods, saleReceiptValues } from './saleReceipt'

/** The store's template for sales. It may come after the sale is over and its page gone: the receipt is printed all the same. */
const requestSmallTicketTemplate = () =>
  $http<ReceiptTemplateItem[] | null>({
    url: '/Api/SmallTicketNew/SystemSmallTicketList?type=1',
    lostMsg: '',
    outlivesPage: true,
  }).then(
    ({ data }) => data ?? [],
    () => [],
  )

/** Prints sales on the store's template for them; without it a receipt holds the goods' count and the remark alone. */
export function useSaleReceipt() {
  const [items] = useState(requestSmallTicketTemplate)
  return async (sale: Sale, booked: BookedOrder) => {
    const template = readTemplate(await items, '会员价')
    const content = {
      values: saleReceiptValues(sale, booked),
      listGoods: saleReceiptGoods(sale),
      remark: sale.state.remark,
      qrUrl: booked.qrUrl,
    }
    const owes = sale.totals.uppaidAmount < 0 && !isPassing(sale.state.buyer)
    const record = constructPrintData(template, content, xiaopiaoData_xiaoshou(receiptsKeys.saleXiaopiao.get()))
    printTo(device(), record, owes ? copiesWithDebt(template) : 1)
  }
}
