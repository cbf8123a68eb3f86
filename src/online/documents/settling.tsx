/** The two dialogs in which an order is accepted. A refusal leaves them open. */

import { getCostRight } from '../../account/branches'
import { bookUnderId } from '../../core/servers/book'
import { orElse } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { success } from '../../core/tell'
import { type Amount, decimal, ToMoney } from '../../core/values/money'
import { MoneyInput } from '../../money/MoneyBlock'
import { mayGiveAway } from '../../money/mayGiveAway'
import { paidInFull, settle, typeAmount, typeDiscount } from '../../money/settlement'
import { Field, Select } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { type Desk, OrderName, readFor, toldOf } from './desk'
import type { OnlineOrderRecord } from './records'
import { isDirectLink } from './rules'
import { amountDue, billOf, firstAmounts, purchaseSettlement, saleSettlement } from './settlement'
import { clerkOptions, DONE, type Step } from './steps'

/**
 * Both dialogs book through here. The body is a function of the id because `bookUnderId` is given
 * the source of ids, not a finished id. Errors are not caught: they reach the dialog through
 * `submit`, and the reload at the end is then skipped.
 */
async function bookSettlement(
  order: OnlineOrderRecord,
  desk: Desk,
  name: string,
  url: string,
  body: (id: string) => object,
) {
  const { isAsShown } = await bookUnderId({
    ...toldOf(order, name),
    url,
    body,
    newId: getOrderId,
    reload: desk.reload,
  })
  // The message depends on `isAsShown`, but the reload does not: once booking has returned, the
  // screen is refreshed in either case.
  if (isAsShown) success(DONE)
  desk.reload()
}

/**
 * Taking the first entry relies on `needWarehouses`, which throws `GivenUp` instead of returning
 * an empty list. A store without a warehouse therefore never gets as far as the dialog.
 */
const warehouseOf = async (desk: Desk) => desk.warehouse ?? (await desk.needWarehouses())[0]

const inYuan = (amount: Amount) => <span className="number">{ToMoney(amount)} 元</span>

/**
 * Nothing can be typed in this dialog: `fields` is empty, and the amounts are booked as the
 * freshly read order has them.
 */
export const purchase: Step = async (shown, desk) => {
  // The two requests run side by side. If the right cannot be read it counts as missing, which
  // hides the amounts but still lets the purchase go on; if `readFor` fails, the step ends here.
  const [order, showsCost] = await Promise.all([readFor('purchase', shown, desk), getCostRight().catch(orElse(false))])
  const { id: wareHouseId, warehouseName } = await warehouseOf(desk)
  // The sign tells the direction and the amount is shown without it: -4 reads '欠' and 4, while 0
  // or more reads '找'.
  const open = decimal(order.uppaidAmount)
  const url = isDirectLink(order) ? '/Api/Wholesale/Accept' : '/Api/OrderOnline/AddOnlineOrderPurchase'
  await openForm({
    title: '进货结算',
    fields: {},
    children: () => (
      <>
        <OrderName order={order} />
        <Field label="入库仓库：">{warehouseName}</Field>
        {showsCost ? (
          <>
            <Field label="待付金额：">{inYuan(order.payAmount)}</Field>
            <Field label="实付金额：">{inYuan(order.actualPayAmount)}</Field>
            <Field label="欠款：">
              {open.lt(0) ? '欠' : '找'}
              {inYuan(open.abs())}
            </Field>
          </>
        ) : (
          <p>是否进行进货结算？</p>
        )}
      </>
    ),
    // The warehouse is the one read before the dialog opened, so the name shown and the id booked
    // belong together.
    submit: () => bookSettlement(order, desk, '进货结算', url, id => purchaseSettlement(order, { id, wareHouseId })),
  })
}

/**
 * Order, warehouse and salesmen are awaited in turn, and a failure in one of them keeps the dialog
 * from opening. From `readFor` on, the amounts come from `order`, since `shown` may be out of
 * date.
 */
export const sell: Step = async (shown, desk) => {
  const { place } = desk
  const order = await readFor('sell', shown, desk)
  const { id: wareHouseId, warehouseName } = await warehouseOf(desk)
  const salesmen = await desk.needSalesmen()
  const isOpen = desk.openAmounts(order)
  const due = amountDue(order, place)
  const bill = billOf(order, place)
  // `needSalesmen` falls back to the signed-in user, so there is a first entry to preselect.
  const first = { ...firstAmounts(order, place), salesmanId: salesmen[0].id }
  await openForm({
    title: '销售结算',
    fields: first,
    children(typed, change) {
      const { payAmount, uppaidAmount } = settle(bill, typed)
      // A rest of 0 is labelled '找零' at first, and '欠款' once the discount differs from the one the
      // order came with. The two are compared as text.
      const isDebt = uppaidAmount < 0 || (uppaidAmount === 0 && typed.discount !== first.discount)
      // An amount that is not open appears as plain text, but its value stays among the fields and
      // is booked all the same.
      const amount = (name: 'discount' | 'paid', label: string, onChange: (text: string) => void) =>
        isOpen[name] ? (
          <Field key={name} label={`${label}：`}>
            <span className="settled-amount">
              <MoneyInput
                label={label}
                value={typed[name]}
                isSetAnew={typed.setAnew?.includes(name)}
                onChange={onChange}
                onBlur={() => change({ [name]: ToMoney(typed[name], false) })}
              />
              元
            </span>
          </Field>
        ) : (
          <Field key={name} label={`${label}：`}>
            {inYuan(typed[name])}
          </Field>
        )
      // A typed discount resets the amount paid: with a total of 9.35, typing 2 makes both due and
      // paid 7.35. A typed payment skips `paidInFull`, so it may differ from the due, and `settle`
      // turns the difference into debt or change. The array must be made anew in each call,
      // because `reverse` below changes it in place.
      const amounts = [
        amount('discount', '优惠金额', text => change(paidInFull(bill, typeDiscount(bill, typed, text)))),
        amount('paid', '实付金额', text => change(typeAmount(typed, 'paid', text))),
      ]
      // `due` stays as the order came; when `settle` arrives at another amount, that one is added
      // beside it, such as 7.35 after 9.35.
      return (
        <>
          <OrderName order={order} />
          {order.isOnLinePay && (
            <>
              <p className="alarm">当前订单已线上支付，请直接生成申请单！</p>
              <Field label="支付凭证：">{order.transactionNo}</Field>
            </>
          )}
          <Field label="出库仓库：">{warehouseName}</Field>
          <Field label="业务员：">
            <Select
              aria-label="业务员选择"
              options={clerkOptions(salesmen)}
              value={typed.salesmanId}
              onChange={salesmanId => change({ salesmanId })}
            />
          </Field>
          <Field label="待付金额：">
            <span>
              {inYuan(due)}
              {!due.eq(payAmount) && <b>，改为 {inYuan(payAmount)}</b>}
            </span>
          </Field>
          {place === 'list' && isOpen.paid ? amounts.reverse() : amounts}
          <Field label={isDebt ? '欠款：' : '找零：'}>{inYuan(Math.abs(uppaidAmount))}</Field>
        </>
      )
    },
    check: money => mayGiveAway(bill, money),
    submit(money) {
      // The `!` holds because the preselected id and the choices of the select both come from
      // `salesmen`.
      const salesman = salesmen.find(({ id }) => id === money.salesmanId)!
      // `saleSettlement` works out the bill again from `order` and `place`, so both must be those
      // used above, or the booked amounts could differ from the ones shown.
      const body = (id: string) => saleSettlement(order, { id, wareHouseId, place, salesman, money })
      return bookSettlement(order, desk, '销售结算', '/Api/OrderOnline/AddOnlineOrderSale', body)
    },
  })
}
