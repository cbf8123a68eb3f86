/*
 * Confirms a delivery: the chosen stock lines are shown with their totals, can still be removed,
 * and are sent as one note with a remark and trace codes. Codes and remark are drafts that belong
 * to the current run of `deliveryFlow`, while the lines are kept by the cart. Codes are bound on
 * another page and picked up here through `takeBoundCodes`. Once the note is booked, the kept
 * delivery and the pictures are cleared before the page is left.
 */
import { useState } from 'react'
import { backTo, open } from '../../core/navigation/address'
import { bookUnderId } from '../../core/servers/book'
import { uploadUnit } from '../../core/settings'
import { confirm, success } from '../../core/tell'
import { ToMoney, ToWeight } from '../../core/values/money'
import { words } from '../../core/values/words'
import { OrderColumns } from '../../money/MoneyBlock'
import { RowButton } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { textFields } from '../../ui/forms/Field'
import { InFlow } from '../../ui/InFlow'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { endDelivery, keepChoice, keptChoice } from '../delivery/cart'
import { amountText, noteBody, totalsOf } from '../delivery/delivery'
import { deliveryDrafts, deliveryFlow, takeBoundCodes } from '../delivery/keys'
import type { DeliveryNoteRequest, RecyclingStockLine } from '../delivery/records'
import { forgetPictures } from '../pictures/useOrderPictures'
import { CodeList } from '../trace/CodeList'

/**
 * `NewNote` asks for the flow's run while it renders, so it is a component of its own inside
 * `InFlow`.
 */
export default () => (
  <InFlow flow={deliveryFlow}>
    <NewNote />
  </InFlow>
)

/** The chosen lines become a delivery note, with the codes of their bags. What may be delivered, the server decides. */
function NewNote() {
  const run = deliveryFlow.run()
  // `keptChoice` is passed as a function and supplies the initial state alone. After that, whoever
  // changes `lines` must also call `keepChoice`.
  const [lines, setLines] = useState(keptChoice)
  // Newly bound codes replace those of the draft, even when the new list is empty, since `??`
  // falls back only on null or undefined.
  const [codes, setCodes] = useDraft(deliveryDrafts.deliveryCodes(run), (left = []) => takeBoundCodes() ?? left)
  const [remark, setRemark] = useDraft(deliveryDrafts.deliveryRemark(run), (left = '') => left)
  const { count, weight, fee } = totalsOf(lines)
  const { submit, pending } = useSubmit()

  async function remove(line: RecyclingStockLine) {
    if (
      !(await confirm(words`确认删除该条记录？（${line.goodsName}）`, {
        title: '确定删除',
        ok: '确认',
        destroys: true,
      }))
    )
      return
    // Lines are compared as objects, so exactly the clicked one goes, even if another has the same
    // `specUnitId`. The rest is stored as well as set, or the removed line would return when the
    // page is next mounted. The codes stay as they are.
    const others = lines.filter(other => other !== line)
    keepChoice(others)
    setLines(others)
  }

  async function send() {
    const { isAsShown } = await bookUnderId<DeliveryNoteRequest>({
      url: '/Api/SWOrderSale/Add',
      name: '交货单',
      about: '',
      goods: lines.map(line => ({ id: line.specUnitId, name: line.goodsName })),
      sum: fee,
      // The id comes from `bookUnderId` and stands after the spread, so nothing in the note's body
      // can replace it.
      body: id => ({ ...noteBody(lines, remark, codes), id }),
    })
    // Clearing waits for the booking: if that throws, lines, codes and remark are still there for
    // another attempt. `isAsShown` decides only about the success message, and the page is left
    // either way.
    endDelivery()
    forgetPictures()
    if (isAsShown) success('交货单生成成功！')
    backTo('xiaohui_danju')
  }

  // `textFields` edits the fields of an object, so the single remark is wrapped for it and
  // unwrapped again on each change.
  const text = textFields({ remark }, edited => setRemark(edited.remark ?? ''))
  // The totals follow each removal, since they are computed from `lines` in every render. A total
  // of zero puts `false` in place of its pair: 0 pieces and a weight of 12.5 give the number of
  // kinds, `false` and the weight.
  return (
    <Page
      title="确认交货"
      foot={
        <SumBar ok="生成交货单" isBusy={pending} onSubmit={() => submit(send)}>
          <Sum label="实际金额" amount={fee} />
        </SumBar>
      }
    >
      <OrderColumns
        goods={
          <>
            <Details
              lines={[
                ['品种', `${lines.length} 种`],
                !count.eq(0) && ['总数量', `${count.toFixed()} 个`],
                !weight.eq(0) && ['总重量', `${ToWeight(weight, false)} ${uploadUnit}`],
              ]}
            />
            {lines.map(line => (
              <div className="card ends" key={line.id || line.specUnitId}>
                <div>
                  <b>{line.goodsName}</b>
                  <div className="soft">
                    {amountText(line)}，<span className="price">{ToMoney(line.actualFee)}</span> 元
                  </div>
                </div>
                <RowButton text="删除" onClick={() => remove(line)} />
              </div>
            ))}
          </>
        }
      >
        <div className="card">{text('remark', '备注', { placeholder: '请输入备注', maxLength: 50 })}</div>
        <CodeList
          title="溯源码"
          codes={codes}
          action={
            <RowButton
              text={codes.length > 0 ? '重新绑定' : '绑定溯源码'}
              onClick={() => open('xiaoshou_lingshou_bind_tracecode')}
            />
          }
          onRemove={code => setCodes(codes.filter(other => other !== code))}
        >
          暂无溯源码
        </CodeList>
      </OrderColumns>
    </Page>
  )
}
