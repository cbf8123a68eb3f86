import { isPassing } from '../../members/buyer'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind } from '../../receipts/kind'
import { xiaopiaoData_xiaoshou } from '../../receipts/settings'
import { useReceipt } from '../../receipts/useReceipt'
import type { BookedOrder, Sale } from './payment'
import { saleReceiptGoods, saleReceiptValues } from './saleReceipt'

const retailReceipt: ReceiptKind = {
  type: 1,
  settings: () => xiaopiaoData_xiaoshou(receiptsKeys.saleXiaopiao.get()),
  priceTitle: '会员价',
  prescription: 'notes',
  debtCopies: 'template',
  bluetoothCall: 'print',
}

/** Prints the sales of a checkout. */
export function useSaleReceipt() {
  const print = useReceipt(retailReceipt)
  return (sale: Sale, booked: BookedOrder) =>
    print({
      values: saleReceiptValues(sale, booked),
      listGoods: saleReceiptGoods(sale),
      remark: sale.state.remark,
      qrUrl: booked.qrUrl,
      owes: sale.totals.uppaidAmount < 0 && !isPassing(sale.state.buyer),
    })
}
