/*
 * Checks and books a refund from the cart and member that earlier screens left in `depositKeys`.
 * Cart and member are copied into state on mounting, and changes to them are written back to the
 * stored values. The salesman and the typed amount live in a draft tied to this run of the flow,
 * which is fitted to the cart again whenever its lines change. Once booked, the refund is ended
 * and the picking page comes back for the next one.
 */
import { useEffect, useState } from 'react'
import { amountOf } from '../../cart/lines'
import { AddGoodsButton, mayDeleteLine, OrderLine, OrderLines, OrderTools, PartnerButton } from '../../cart/OrderLine'
import { mayGiveUpOrder } from '../../cart/quitOrders'
import { useOrderScan } from '../../cart/useOrderScan'
import { getUrlParam, open, replace, returnTo } from '../../core/navigation/address'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { loading, passes, toast, yesOrNo } from '../../core/tell'
import { cents, decimal, toMoney, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { scannedPiece } from '../../goods/scan/traceCode'
import { getMember } from '../../members/actions'
import { isPassing } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { MoneyCard, MoneyInput, MoneyRow, OrderColumns } from '../../money/MoneyBlock'
import { SalesmanField } from '../../sale/checkout/SaleDetails'
import { signedInSalesman } from '../../sale/checkout/salesman'
import { Details } from '../../ui/Details'
import { InFlow } from '../../ui/InFlow'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { atCheckout, depositTotal, lineFacts, withLine } from '../deposits/cart'
import { askDepositLine } from '../deposits/lineDialog'
import type { DepositCartLine } from '../deposits/records'
import { actualRefund, forCart, refundChecks } from '../deposits/refund'
import { bookRefund, endRefund, keepCart, toldOf } from '../deposits/refundWork'
import { depositKeys, recyclingDrafts, refundFlow } from '../keys'

export default () => (
  <InFlow flow={refundFlow}>
    <RefundCheckout />
  </InFlow>
)

/** The last step of a refund: its lines once more, who gets the deposit back, and how much of it. */
function RefundCheckout() {
  // The mere presence of the parameter counts, even with an empty value.
  const isRealName = getUrlParam('realName') !== null
  // `get` is handed over uncalled and runs only for the first render. A later change of the stored
  // member does not reach this state by itself, so `renewMember` sets both.
  const [member, setMember] = useState(depositKeys.yajin_memeber.get)
  const [cart, setCart] = useState(() => depositKeys.yajin_gwc.get() ?? [])
  // Without a draft left over, it starts with the signed-in salesman and no lines. Either way it
  // passes through `forCart`, so an old draft is measured against the cart of today.
  const [{ salesman, typed, isSetAnew }, setDraft] = useDraft(recyclingDrafts.refundTyped(refundFlow.run()), left =>
    forCart(cart, left ?? { salesman: signedInSalesman(), lines: '' }),
  )
  const { submit, pending } = useSubmit()
  // Undefined until a member is chosen, which is what `addRetail` and the reminder below test for.
  const refund = member && { cart, member, salesman, typed }

  useEffect(() => depositKeys.yajin_yw_memeber.set(salesman), [salesman])
  // Each change of the lines is stored with gifts switched off. Without a member, or with a
  // passing one, `showRetailPrice` is true.
  useEffect(() => {
    const showRetailPrice = !member || isPassing(member)
    keepCart(cart.map(line => ({ ...line, haveGift: false, showRetailPrice })))
  }, [cart])
  // Runs on mounting only, for a refund that already has its member. `void` leaves React no value
  // to take for a clean-up.
  useEffect(() => void (refund && remindOfDoubt({ ...toldOf(refund), finish: beginNext })), [])

  // `popup` tells the picking page that it lies over this one, so it does not claim the device's
  // back key. What was scanned goes along as further parameters.
  const addGoods = (scanned = {}) => open('yajin_xzhp', { type: 'popup', ...scanned })
  // A refund on its way keeps the page, or nobody would hear its answer.
  useOrderScan((code, text) => submit(async () => addGoods(await scannedPiece(code, text))))

  const type = (text: string) => setDraft(draft => ({ ...draft, typed: text, isSetAnew: false }))

  // Edits and removals both come through here, so that the draft is fitted to the new lines in the
  // same step.
  function changeCart(next: DepositCartLine[]) {
    setCart(next)
    setDraft(draft => forCart(next, draft))
  }

  async function edit(line: DepositCartLine) {
    const next = await askDepositLine(line, atCheckout, yesOrNo)
    if (next) changeCart(withLine(cart, line, next))
  }

  // Compared by the line itself, so a second line of the same goods with another deposit stays.
  async function remove(line: DepositCartLine) {
    if (await mayDeleteLine(line.goodsName, line.specPackage)) changeCart(cart.filter(other => other !== line))
  }

  /** The pages of this refund are no way back any more. */
  function beginNext() {
    endRefund()
    returnTo('yajin_xzhp')
  }

  function goHome() {
    endRefund()
    replace('index')
  }

  /** A colleague may have paid a part out since he was chosen. */
  async function renewMember(shown: MemberRecord) {
    // A member without an id has no record to ask the server for and is returned as he is.
    if (!shown.id) return shown
    const { depositAmount } = await loading(getMember(shown.id), { covered: true })
    // `??` lets a true zero through: with 50 shown, an answer of 0 gives 0, while an answer
    // without an amount keeps the 50.
    const renewed = { ...shown, depositAmount: depositAmount ?? shown.depositAmount }
    depositKeys.yajin_memeber.set(renewed)
    setMember(renewed)
    return renewed
  }

  async function addRetail() {
    if (!refund) return toast('请选择会员')
    if (!passes(refundChecks, refund)) return
    // `bookRefund` gets the renewal as a function, so it decides when the member's deposit is
    // fetched again. If the booking fails, `beginNext` is not reached, and the page keeps its
    // lines.
    await bookRefund(refund, () => renewMember(refund.member))
    beginNext()
  }

  // Asks before the order is dropped. The back button then goes on to the next refund, the closing
  // tool to the home page.
  async function giveUp(go: () => void) {
    if (await mayGiveUpOrder(cart.length)) go()
  }

  const due = cents(depositTotal(cart))
  const actual = actualRefund({ cart, typed })
  const paidOut = decimal(actual)
  const over = paidOut.minus(due)
  // With 100 due, paying 120 gives 多退 and 20, paying 80 gives 少退 and also 20, since `abs` drops
  // the sign. Equal sums give an empty text, and the bar then names the number of kinds instead.
  const difference = over.eq(0) ? '' : `${over.gt(0) ? '多' : '少'}退 ${toThousands(over.abs())} 元`
  const held = member && `${toThousands(member.depositAmount)} 元`

  // With real names the member is only shown here; otherwise a button leads to the page where one
  // is chosen.
  return (
    <Page
      title="退押金"
      onBack={() => giveUp(beginNext)}
      actions={<OrderTools onClose={() => giveUp(goHome)} />}
      foot={
        <SumBar ok="提交订单" isBusy={pending} onSubmit={() => submit(addRetail)}>
          <Sum label={difference ? `实退（${difference}）` : `实退（共 ${cart.length} 种）`} amount={paidOut} />
        </SumBar>
      }
    >
      <OrderColumns
        goods={
          <>
            {isRealName ? (
              <Details
                lines={[
                  ['会员', member?.memberName],
                  ['剩余押金', held],
                ]}
              />
            ) : (
              <PartnerButton
                name={member?.memberName ?? '请选择会员'}
                note={held && `剩余押金：${held}`}
                onClick={() => open('yajin_xzhy')}
              />
            )}
            <OrderLines>
              {cart.map((line, place) => (
                <OrderLine
                  key={place}
                  name={line.goodsName}
                  specifications={line.specPackage}
                  goods={{}}
                  amount={`￥${toThousands(amountOf(lineFacts(line)))}`}
                  count={words`${toThousands(line.deposit)}元/${line.packageUnit} × ${toMoney(line.selectCount)}${line.packageUnit}`}
                  onEdit={() => edit(line)}
                  onDelete={() => remove(line)}
                />
              ))}
            </OrderLines>
            <AddGoodsButton onClick={() => addGoods()} />
          </>
        }
      >
        <MoneyCard>
          <MoneyRow label="应退押金" strong>
            {toThousands(due)}
          </MoneyRow>
          <MoneyRow label="实退押金" note={difference}>
            <MoneyInput label="实退押金" value={actual} isSetAnew={isSetAnew} onChange={type} />
          </MoneyRow>
        </MoneyCard>
        <section className="card" aria-label="单据信息">
          <SalesmanField salesman={salesman} onChange={next => setDraft(draft => ({ ...draft, salesman: next }))} />
        </section>
      </OrderColumns>
    </Page>
  )
}
