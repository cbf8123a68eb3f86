/*
 * Shows one purchase, which can be printed again and, where the rules allow, cancelled; in guide
 * mode a tour stands in its place. The loaded info feeds the sheet, the receipt and the
 * cancellation alike. Loading also keeps the document's time in `purchaseCreatTimeObj`. A
 * cancellation that went through leaves for the list of purchases.
 */
import { amountOf } from '../../cart/lines'
import { getUrlParam, replace } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { useReceipt } from '../../receipts/useReceipt'
import { redIf } from '../../ui/Balance'
import { uiKeys } from '../../ui/keys'
import { useCancellation } from '../cancellation'
import { DocumentDetail, inYuan, type Sheet } from '../detail/DocumentDetail'
import { useDocument } from '../detail/useDocument'
import { documentKeys } from '../keys'
import { discountOf, mayCancel, owesSupplier, purchaseCancelPath } from '../purchases/purchaseRules'
import { purchaseReprint, purchaseReprintContent } from '../purchases/reprint'
import { PurchaseDetailTour } from '../purchases/tour'
import type { PurchaseDocumentInfo } from '../records'

const title = '进货单据详情'

/**
 * The choice is made outside `PurchaseDetail`, so its hooks don't run during the tour and no
 * document is asked for there.
 */
export default () => (uiKeys.isGuide.get() ? <PurchaseDetailTour title={title} /> : <PurchaseDetail />)

function PurchaseDetail() {
  // Opened from that list, the page offers no cancellation, whatever `mayCancel` says; printing
  // stays.
  const isOnlyRead = getUrlParam('source') === 'intelligentAccountingList'
  const document = useDocument<PurchaseDocumentInfo>('/Api/OrderPurchase/Info', {
    lostMsg: '数据加载失败，请稍后重试',
    // Runs only when a document was loaded, so after a failed load the time kept before still
    // stands. A document without a time overwrites it with an empty text.
    onLoad: info => documentKeys.purchaseCreatTimeObj.set(info.createTimeStr ?? ''),
  })
  // Made before the document is there, so it has to take an undefined info. What is printed is put
  // together at the tap, with the settings of that moment.
  const receipt = purchaseReprint(document.info)
  const print = useReceipt(receipt)
  const cancel = useCancellation()

  async function cancelPurchase(info: PurchaseDocumentInfo) {
    const isCancelled = await cancel({
      url: purchaseCancelPath,
      id: document.id,
      title: '是否确认撤销该订单？',
      subject: words`${info.storeSupplierName} ${info.orderNo}`,
      amounts: info,
      owes: owesSupplier(info),
      timeLabel: '开单时间：',
      since: info.createTimeStr,
      reload: document.load,
    })
    // Without a cancellation the page stays as it is, and no success is told.
    if (!isCancelled) return
    replace('jinhuo_jinhuodanju')
    success('恭喜您，撤销成功！')
  }

  return (
    <DocumentDetail title={title} document={document}>
      {info => ({
        ...purchaseSheet(info),
        tools: [{ text: '打印', run: () => print(purchaseReprintContent(info, receipt.settings())) }],
        actions: [!isOnlyRead && mayCancel(info) && { text: '撤销订单', run: () => cancelPurchase(info) }],
      })}
    </DocumentDetail>
  )
}

/**
 * The balance is written without its sign, and `owesSupplier` alone picks the word and the red: a
 * `uppaidAmount` of -20 reads 欠20元 where it holds and 找20元 where it doesn't. The warehouse is that
 * of the first line; 默认 stands only for a document without lines.
 */
function purchaseSheet(info: PurchaseDocumentInfo): Sheet {
  const lines = info.purchaseGoods ?? []
  return {
    head: [
      ['供应商', info.storeSupplierName],
      ['账户抵扣', inYuan(info.accountDeductibleAmount)],
    ],
    orderState: info.orderState,
    paid: { label: '实付', amount: info.actualPayAmount, balance: info.uppaidAmount },
    lines: lines.map(goods => {
      const { goodsPurchasePrice: price, quantity: count, expirationStartDate: from, expirationEndDate: to } = goods
      // The start date decides: without it the note reads 暂未填写, even if an end date is there.
      const note = `保质期：${from ? words`${from}~${to}` : '暂未填写'}`
      return { goods, price, count, amount: amountOf({ price, count }), note }
    }),
    facts: [
      ['合计金额', <b key="total">{inYuan(info.totalAmount)}</b>],
      ['实付金额', <b key="paid">{inYuan(info.actualPayAmount)}</b>],
      [
        '欠款/找零',
        redIf(owesSupplier(info), `${owesSupplier(info) ? '欠' : '找'}${decimal(info.uppaidAmount).abs()}元`),
      ],
      ['优惠金额', inYuan(discountOf(info))],
      ['进货时间', info.createTimeStr],
      ['操作人', info.createName],
      ['进货单号', info.orderNo],
      ['仓库', lines[0] ? lines[0].wareHouseName : '默认'],
      ['备注', info.remark],
    ],
  }
}
