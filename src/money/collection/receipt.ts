/*
 * Turns a collection's receipt into labelled lines and prints it with the way of payment. Store
 * name and phone are read from the kept user info when it prints, not when the money was asked
 * for.
 */
import { kept } from '../../core/keys'
import { farmerAppUrl } from '../../core/settings'
import { ToMoney } from '../../core/values/money'
import type { PlainRecord } from '../../receipts/records'
import { print } from '../../receipts/useReceipt'
import type { CollectionReceipt } from './records'

type PayWay = '现金' | '在线支付'

function generatePrintData(receipt: CollectionReceipt, payWay: PayWay): PlainRecord {
  const store = kept.cookieUserInfo.get()
  // Without a member name, spreading the empty value adds neither customer line. The order here is
  // the order of the printed lines, as `Object.entries` keeps it.
  const header = {
    单据类型: receipt.receiptType,
    收款店铺: store?.storeName,
    联系方式: store?.storeManPhone,
    ...(receipt.memberName && { 付款客户: receipt.memberName, 客户类型: receipt.memberType }),
    支付金额: `￥${ToMoney(receipt.payAmount)}`,
    支付方式: payWay,
    单据日期: new Date().toLocaleString(),
    备注: receipt.remark || '--',
  }
  return {
    styleEntity: { Title: 'ERP收款回执单', FontSize: '24' },
    HeaderList: Object.entries(header).map(([Key, Value]) => ({ Key, Value: Value ?? '' })),
    BodyList: { BodyList: [] },
    FooterList: [{ Key: '扫码下载农户端，助力种植收成', Value: '' }],
    qrUrl: farmerAppUrl,
  }
}

export const printCollection = (receipt: CollectionReceipt, payWay: PayWay) =>
  print({ bluetoothCall: 'print' }, generatePrintData(receipt, payWay), 1)
