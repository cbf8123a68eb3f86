/*
 * Loads what one point holds, lets the amount and fee of its lines be changed, and books the whole
 * as one receipt with pictures. The answer becomes `lines`, the state that the cards edit; totals
 * are computed from it at each render. A draft under `owner` carries the typed values over the
 * trip to the signature page, and the next load merges them in. Receiving checks the lines, then
 * the pictures, then books, and only after that clears what was kept.
 */
import { useState } from 'react'
import { back, getUrlParam, open, replace } from '../../core/navigation/address'
import { bookUnderId } from '../../core/servers/book'
import { $http, showAnew } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { lostMsg, passes, success, toast } from '../../core/tell'
import { type Amount, decimal, ToMoney, ToQuit, ToWeight } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsPicture } from '../../goods/GoodsCard'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Field } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { Rows } from '../../ui/lists/Rows'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { orderFlow, recyclingDrafts } from '../keys'
import { pictureChecks } from '../pictures/orderImages'
import { PicturesCard, SignButton } from '../pictures/PicturesCard'
import { useDemands } from '../pictures/useDemands'
import { forgetPictures, useOrderPictures } from '../pictures/useOrderPictures'
import type { DepartmentBatchRecord, RecyclingFeeRow } from '../records'
import {
  type Accepted,
  type BatchLine,
  batchBody,
  batchFault,
  batchLines,
  batchTotals,
  isCounted,
  lineTotals,
  refusalOf,
  shapeOf,
  withTyped,
} from '../takeOver/batch'
import './centralReceive.css'

/** The central point takes over all that a point holds. The argument `id` is the point's. */
export default function TakeBatch() {
  const departmentId = getUrlParam('id') ?? ''
  // The initializer runs once per mount, so the key holds still while the page stands. It joins
  // point and run, which keeps the drafts of two points apart: point 12 in run 5 gives
  // `batch:12:5`.
  const [owner] = useState(() => `batch:${departmentId}:${orderFlow.run()}`)
  const draft = recyclingDrafts.itemAdjustQuantity(owner)
  const { demands, knownDemands } = useDemands(2)
  const [pictures, setPictures] = useOrderPictures(owner)
  const [lines, setLines] = useState<BatchLine[]>([])
  const [isEdited, setEdited] = useState(false)
  const { submit, pending } = useSubmit()

  const record = useAnswer(async () => {
    // The lines of another batch go, as its signature does.
    if (!draft.get()) draft.remove()
    const url = `/Api/SWOrderPurchase/GetGoodsCollectByDepartmentId?departmentId=${encodeURIComponent(departmentId)}`
    const { data, dataExtend } = await $http<DepartmentBatchRecord, RecyclingFeeRow[] | null>({ url, lostMsg })
    // Both parts are needed, since batchLines joins the goods with their fee rows. Without them
    // the answer is undefined, `batch` stays empty, and the page shows EmptyPicture once the phase
    // is 'loaded'.
    if (!data?.goodsItem?.length || !dataExtend) return void toast('暂无更多数据')
    // After a refusal the point may have handed some of it on.
    setLines(typed => withTyped(batchLines(data, dataExtend, draft.get()), typed))
    return data
  })
  const batch = record.answer
  const totals = batchTotals(lines, isEdited)
  // The cards take their amount by the index of their line, so this list must keep the order of
  // `lines`.
  const amounts = lineTotals(lines)

  // A refused entry is replaced by the line's limit for that box: if refusalOf objects to 12 and
  // `limits.amount` is 10, the box turns to 10. The line is matched by identity, so a card must
  // hand back the very object from `lines`; a copy would match nothing and the entry would be
  // lost. The batch counts as edited either way.
  function type(line: BatchLine, box: keyof Accepted, typed: string) {
    const refusal = refusalOf(line, box, typed)
    if (refusal) toast(refusal)
    setLines(lines.map(other => (other === line ? { ...line, [box]: refusal ? line.limits[box] : typed } : other)))
    setEdited(true)
  }

  // The lines live in component state, which an unmount discards, so the typed values are stored
  // before the signature page opens. The id is kept with them so that they can be matched to
  // freshly loaded lines.
  function sign() {
    draft.set(lines.map(({ specUnitId, amount, fee }) => ({ specUnitId, amount, fee })))
    open('eleSign')
  }

  function forget() {
    forgetPictures()
    draft.remove()
  }

  // Works on the `lines` of the render in which the button was tapped. The demands are awaited
  // here instead of read from the render, so the picture check has them at hand.
  async function receive(batch: DepartmentBatchRecord) {
    const fault = batchFault(lines)
    if (fault) return toast(fault)
    if (!passes(pictureChecks(await knownDemands()), pictures)) return
    const body = batchBody(batch, lines, isEdited, pictures)
    // If the booking still rejects after showAnew, the steps below are skipped, and signature,
    // pictures and typed values stay for another try.
    const { isAsShown } = await bookUnderId({
      url: '/Api/SWOrderPurchase/AddGoodsCollect',
      name: '接货单',
      about: departmentId,
      partner: batch.departmentName,
      sum: body.actualTotalFee,
      newId: getOrderId,
      // The spread stands last, so a field of the same name in the batch body would win over `id`
      // and `departmentId`.
      body: id => ({ id, departmentId, ...body }),
    }).catch(showAnew(record.load))
    // Clearing and moving on happen for every booking that resolves; only the success message
    // depends on `isAsShown`.
    forget()
    if (isAsShown) success('收货成功')
    replace('jiehuo_dj')
  }

  // Going back gives the receipt up, so its pictures and draft go too. The way to the signature
  // uses `open` and keeps them.
  function leave() {
    forget()
    back()
  }

  // The reported totals decide whether the weight and quantity lines appear, while the figures
  // come from batchTotals. A batch reported with weight 0 and quantity 30 shows the quantity line
  // alone.
  return (
    <Page
      title="回收单详情"
      onBack={leave}
      actions={batch && <SignButton onClick={sign} />}
      foot={
        batch && (
          <SumBar ok="收货" isBusy={pending} onSubmit={() => submit(() => receive(batch))}>
            <Sum label="回收总金额" amount={totals.fee} />
          </SumBar>
        )
      }
    >
      {batch && (
        <>
          <Details
            lines={[
              ['初级回收点', batch.departmentName],
              !decimal(batch.totalWeight).eq(0) && ['总重量', words`${ToWeight(totals.weight)} ${batch.totalUnit}`],
              !decimal(batch.totalQuantity).eq(0) && ['总数量', `${ToQuit(totals.quantity)} 个`],
            ]}
          />
          <p className="soft list-count">商品列表 ({lines.length}) 种</p>
          <Rows rows={lines} idOf={line => line.specUnitId} className="paged-list batch-lines">
            {line => (
              <LineCard
                line={line}
                amount={amounts[lines.indexOf(line)]}
                onType={(box, typed) => type(line, box, typed)}
              />
            )}
          </Rows>
          <PicturesCard {...{ pictures, demands }} onChange={setPictures} />
        </>
      )}
      {!batch && (record.phase === 'loaded' ? <EmptyPicture /> : <MissingRecord loading={record} />)}
    </Page>
  )
}

interface LineProps {
  line: BatchLine
  amount: Amount
  /**
   * Gets the text as typed; the page decides whether it is kept or replaced.
   */
  onType(box: keyof Accepted, typed: string): void
}

function LineCard({ line, amount, onType }: LineProps) {
  const { goodsName, minImgUrl, totalUnit } = line.reported
  // Shape, value and change handler all take the same `name`, so a box cannot show one field and
  // write another. The value comes from the line, so a limit set after a refusal appears in the
  // box at once.
  const box = (name: keyof Accepted, label: string, unit?: string | null, placeholder?: string) => (
    <Field label={label}>
      <span className="field-with-button">
        <NumberInput
          {...shapeOf(line, name)}
          placeholder={placeholder}
          value={line[name]}
          onChange={typed => onType(name, typed)}
        />
        {unit && <span>{unit}</span>}
      </span>
    </Field>
  )
  // Counted lines are entered in pieces with a fixed unit, the others by weight in the unit the
  // goods report.
  return (
    <div className="card">
      <div className="goods-card">
        <GoodsPicture address={minImgUrl} />
        <div>
          <b>{goodsName}</b>
          <div className="soft">奖励单价：{ToMoney(line.feeRow?.departmentFee)} 元</div>
          <div className="soft">
            回收总额：<span className="price">{ToMoney(amount)}</span> 元
          </div>
        </div>
      </div>
      {isCounted(line) ? box('amount', '回收数量：', '个') : box('amount', '回收重量：', totalUnit, '重量')}
      {box('fee', '回收单价：', '元')}
    </div>
  )
}
