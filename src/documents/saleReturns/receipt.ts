/** The receipt of a sale return: as it is printed at once, and again from the stored document. */

import { amountOf } from '../../cart/lines'
import { type Amount, decimal, ToMoney, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { goodsKeys } from '../../goods/keys'
import { receiptsKeys } from '../../receipts/keys'
import type { ReceiptKind } from '../../receipts/kind'
import type { ReceiptContent } from '../../receipts/receipt'
import { type ReceiptFlags, xiaopiaoData_tuihuo } from '../../receipts/settings'
import { isAnonymous } from '../buyer'
import type { BookedSaleReturn, ReturnedGoods, SaleDocumentInfo, SaleReturnDocumentInfo } from '../records'
import { closingValues, printedName } from '../reprint'
import { suitWording } from '../sales/saleLines'
import type { SaleReturnRequest } from './request'
import type { ReturnLine } from './returnLines'

export const returnReceipt: ReceiptKind = {
  type: 2,
  // Read at every call, so changed settings count without reloading the module.
  settings: () => xiaopiaoData_tuihuo(receiptsKeys.tuiXiaopiao.get()),
  leftOut: ['退货账户金额'],
  ownLines: { 摘要: () => ({ Value: '退货入库' }) },
  prescription: 'ordinary',
  bluetoothCall: 'printReturn',
}

/** Stands behind what went back: the record says nothing of a deposit that went with the goods. */
export const withoutDeposit = () => (goodsKeys.yajinKg.get() ? '（不含押金）' : '')

/** The goods of a stored return, then its suits. */
export const returnedGoods = (info: SaleReturnDocumentInfo): ReturnedGoods[] => [
  ...(info.saleReturnGoods ?? []),
  ...(info.saleReturnGoodsSuit ?? []).map(suit => ({
    ...suit,
    ...suitWording(suit.saleReturnGoods ?? []),
    quantity: suit.returnQuantity,
  })),
]

/**
 * Goods lines of both printings use this one format, whereas the return totals of a reprint go
 * through toThousands.
 */
const plain = (amount: Amount) => ToMoney(amount, false)

/**
 * Stored goods are passed in as they are, so these names must match the record's, odd spelling
 * included. As the amounts are optional, a mismatch would still compile and the price would be
 * lost.
 */
type PrintedGoods = Pick<ReturnedGoods, 'goodsName' | 'specifications'> &
  Partial<Record<'quantity' | 'goodsRetrunPrice' | 'goodsCostPrice', Amount>>

/**
 * The sum is worked out here and not read from the record: 2.5 units at 4 come to 10.
 */
const printedLine = (line: PrintedGoods) => ({
  GoodsName: printedName(line),
  Quantity: words`${line.quantity}`,
  GoodsRetrunPrice: plain(line.goodsRetrunPrice),
  GoodsCostPrice: plain(line.goodsCostPrice),
  GoodsSumPrice: plain(amountOf({ price: line.goodsRetrunPrice, count: line.quantity })),
  SpecPackage: line.specifications ?? '',
})

/** Both printings take these from two records: who bought, and who booked it under which number. */
const parties = (buyer: SaleDocumentInfo | SaleReturnDocumentInfo, booked: BookedSaleReturn) => ({
  OrderNo: booked.orderNo ?? '',
  StoreMemberName: buyer.storeMemberName ?? '',
  StoreMemberAddress: buyer.storeMemberAddress || '--',
  SalemanName: booked.salemanName ?? '',
  SalemanPhone: booked.salemanPhone ?? '',
})

/**
 * What is at hand right after booking. The sale names the buyer, lines and request say what went
 * back, and booked brings the order number, the salesman and the member's new totals.
 */
interface BookedReturn {
  sale: SaleDocumentInfo
  lines: ReturnLine[]
  request: SaleReturnRequest
  booked: BookedSaleReturn
}

/**
 * Takes the amounts from the request that was sent, not from a stored document. The refund method
 * is compared with the number 1 because saleReturnRequest has turned the string into a number; the
 * string constant CASH would not match. The time loses everything from its first dot, so
 * 10:20:30.5 prints as 10:20:30.
 */
export function firstPrint({ sale, lines, request, booked }: BookedReturn, settings: ReceiptFlags): ReceiptContent {
  const total = plain(request.totalReturnAmount)
  // With goods of 10 and a deposit of 0.5, ActualReturnAmount reads 10 followed by the deposit
  // note, while the other two totals stay at 10. When deposits are switched off the request
  // carries 0 and the note is left out.
  const deposit = request.totalGoodsDeposit > 0 ? `，另退押金 ${plain(request.totalGoodsDeposit)}` : ''
  return {
    values: {
      ...parties(sale, booked),
      ...closingValues(settings),
      OrderTypeName: '零散退货',
      CreateTimeStr: request.orderTime.split('.')[0],
      totalReturnAmount: total,
      ActualReturnAmount: total + deposit,
      TotalReturnAmount: total,
      refundMethodName: request.refundMethod === 1 ? '现金退款' : '帐户预留',
      MemberTotalScore: plain(isAnonymous(sale) ? 0 : booked.memberScore),
      TotalScore: plain(request.totalScore),
      MemberTotalAmount: toThousands(booked.memberAmount),
    },
    listGoods: lines.map(line =>
      printedLine({
        goodsName: line.goodsname,
        specifications: line.specifications,
        quantity: line.spsl,
        goodsRetrunPrice: line.goodsDealPrice,
        goodsCostPrice: line.goodsOldprice,
      }),
    ),
    remark: request.remark,
    qrUrl: booked.qrUrl ?? '',
  }
}

/**
 * The stored document stands for both buyer and booking, so it is passed to parties twice. Points
 * below zero print as 0. The deposit note depends on the device's switch at the time of
 * reprinting, not on anything in the record.
 */
export const reprint = (info: SaleReturnDocumentInfo, settings: ReceiptFlags): ReceiptContent => ({
  values: {
    ...parties(info, info),
    ...closingValues(settings),
    OrderTypeName: words`${info.orderTypeName}退货小票`,
    CreateTimeStr: info.createTimeStr ?? '',
    ActualReturnAmount: toThousands(info.totalReturnAmount) + withoutDeposit(),
    TotalReturnAmount: toThousands(info.totalReturnAmount),
    refundMethodName: info.refundMethodName ?? '',
    MemberTotalScore: toThousands(isAnonymous(info) ? 0 : info.memberTotalScore),
    TotalScore: plain(decimal(info.totalScore).lt(0) ? 0 : info.totalScore),
    MemberTotalAmount: toThousands(info.memberTotalAmount),
  },
  listGoods: returnedGoods(info).map(printedLine),
  remark: info.remark ?? '',
  qrUrl: info.qrUrl ?? '',
})
