/*
 * Turns a stored sale into the content of its detail page: head, goods lines, facts and the extra
 * sections below. The figures come from the helpers in `saleLines`, so this code mostly decides
 * which of them appear and how they are worded. Facts that do not apply become false in the list
 * instead of being left out by branches. The prescription and the buyer's photo follow as cards of
 * their own.
 */
import { hasSwitch } from '../../account/menu'
import { isPositive } from '../../cart/lines'
import { type Amount, decimal, ToMoney, toThousands } from '../../core/values/money'
import { words, yesNo } from '../../core/values/words'
import { goodsKeys } from '../../goods/keys'
import { redIf } from '../../ui/Balance'
import { isAnonymous } from '../buyer'
import { inYuan, type Sheet, WarehouseName } from '../detail/DocumentDetail'
import type { Prescribed, SaleDocumentInfo } from '../records'
import { Picture } from './Picture'
import { changeOrDebt, heldAmount, leftDebt, refundedDeposit, returnedDeposit, saleLines, soldCount } from './saleLines'

/**
 * The menu switch that decides whether the card with the buyer's photo is shown.
 */
const BUYER_PHOTO = 'R_ERP_1034013'

/** An amount, with what has been paid back of it since. */
const lessReturned = (amount: Amount, returned: Amount) =>
  decimal(returned).eq(0) ? inYuan(amount) : `${toThousands(amount)} (-${ToMoney(returned)}) 元`

/** What the page of a sale shows. */
export function saleSheet(sale: SaleDocumentInfo): Sheet {
  // Taken once and used three times: for the rows, for the deposit on returned goods, and for the
  // warehouse, which is that of the first line.
  const lines = saleLines(sale)
  // An anonymous buyer has no account, so the lines on account deduction and points are dropped
  // for him.
  const hasAccount = !isAnonymous(sale)
  // This device's own setting for deposits. It shows the deposit lines even when nothing was
  // collected, and it alone decides whether a returned deposit is subtracted: with 12 due on
  // returned goods and 10 collected, 10 is shown as paid back.
  const yajinKg = goodsKeys.yajinKg.get()
  // Another device, with a switch of its own, may have collected one.
  const hasDeposits = yajinKg || isPositive(sale.actualDepositAmount)
  // The word carries the sign and the amount is absolute, so a debt of 6 reads 欠款6元 without a
  // minus.
  const rest = changeOrDebt(sale)
  // In the rows, `count` is what was sold while `amount` covers what is still held: 3 held and 2
  // returned at 1250 show a count of 5 and an amount of 3750. The note gives the original amount
  // where the two differ, except for gifts.
  return {
    head: [
      ['客户', sale.storeMemberName],
      ['单据编号', sale.orderNo],
    ],
    orderState: sale.orderState,
    paid: { label: '实付', amount: sale.actualPayAmount, balance: sale.uppaidAmount },
    lines: lines.map(line => ({
      goods: line,
      price: line.goodsDealPrice,
      count: soldCount(line),
      amount: heldAmount(line),
      note: [
        !line.isGift && !heldAmount(line).eq(decimal(line.memberAmount)) && `开单金额：${inYuan(line.memberAmount)}`,
        isPositive(line.returnQuantity) && words`已退：${line.returnQuantity} ${line.packageUnit}`,
      ]
        .filter(Boolean)
        .join('，'),
    })),
    facts: [
      ['优惠后金额', <b key="total">{inYuan(sale.payAmount)}</b>],
      ['实付金额', <b key="paid">{lessReturned(sale.actualPayAmount, sale.returnPayAmount)}</b>],
      ['欠款/找零', redIf(leftDebt(sale), `${rest.word}${rest.amount}元`)],
      ['原价总计', inYuan(sale.totalAmount)],
      [sale.orderType === 3 ? '批发价总计' : '会员价总计', inYuan(sale.memberAmount)],
      ['优惠金额', inYuan(sale.totalDiscountAmount)],
      hasDeposits && ['应收押金', inYuan(sale.depositAmount)],
      hasDeposits && [
        '实收押金',
        // Where none are charged, a return pays none back.
        lessReturned(sale.actualDepositAmount, yajinKg ? refundedDeposit(sale, returnedDeposit(lines)) : 0),
      ],
      hasAccount && ['账户抵扣', inYuan(sale.accountDeductibleAmount)],
      hasAccount && ['本次积分', sale.totalScore],
      ['单据类型', sale.orderTypeName],
      ['销售时间', sale.createTimeStr],
      ['操作人', sale.createName],
      ['仓库', <WarehouseName key="warehouse" line={lines[0]} />],
      ['备注', sale.remark],
    ],
    more: (
      <>
        <Prescription {...sale} />
        {hasSwitch(BUYER_PHOTO) && (
          <section className="card">
            <b>购买人照片</b>
            <Picture address={sale.imgUrl?.split('?')[0]} name="单据图片" />
          </section>
        )}
      </>
    ),
  }
}

/**
 * Without `pest` nothing is shown, even if there are entries in `recipelList`.
 */
function Prescription({ pest, recipelList }: Prescribed) {
  if (!pest) return null
  const printed = (isShow?: boolean | null) => `小票显示：${yesNo(isShow)}`
  // The first block describes the crop and the disease, and one block follows for each medicine.
  // Entries that are not printed on the receipt are listed here as well, with that stated in their
  // first row.
  const blocks = [
    [
      printed(pest.isShow),
      words`针对作物：${pest.plantName}`,
      words`生长阶段：${pest.growthPhaseName}`,
      words`针对病害：${pest.pestName}`,
      `兑水量：${pest.dosage || '无'}`,
    ],
    ...(recipelList ?? []).map(entry => [
      printed(entry.isShow),
      words`药品：${entry.goodsName}`,
      words`使用方法：${entry.usageMethod}`,
      words`注意事项：${entry.consideration}`,
    ]),
  ]
  // The rows of a block are joined by line breaks, which the browser would fold into spaces
  // without `pre-line`.
  return (
    <section className="card">
      <b>处方信息</b>
      {blocks.map((block, place) => (
        <p key={place} className="soft" style={{ whiteSpace: 'pre-line' }}>
          {block.join('\n')}
        </p>
      ))}
    </section>
  )
}
