/*
 * Lets lines of the stock be ticked for a delivery and takes the ticked ones on to `xiaohui`. The
 * `stock` state holds every loaded line with its `checked` flag; the cart and the totals are
 * worked out from it on each render. Each change of a tick is also written to the kept choice,
 * from which the ticks are restored when the stock loads. Ticking asks for confirmation first,
 * while unticking takes effect at once.
 */
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { uploadUnit } from '../../core/settings'
import { confirm, lostMsg, toast } from '../../core/tell'
import { ToWeight } from '../../core/values/money'
import { GoodsCard } from '../../goods/GoodsCard'
import { InFlow } from '../../ui/InFlow'
import { HeldList } from '../../ui/lists/HeldList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useLoading } from '../../ui/useLoading'
import { endDelivery, keepChoice, keptChoice } from '../delivery/cart'
import { amountText, chosen, matching, totalsOf, withChoices } from '../delivery/delivery'
import { deliveryFlow, deliveryKeys } from '../delivery/keys'
import type { RecyclingStockLine } from '../delivery/records'
import { isCounted } from '../orders/amounts'
import './xiaohui_xzhp.css'
import { Checkbox } from '../../ui/choices/Tick'

export default () => (
  <InFlow flow={deliveryFlow}>
    <StockPicker />
  </InFlow>
)

const measureText = (line: RecyclingStockLine) => `${isCounted(line) ? '数量：' : '总重量：'}${amountText(line)}`

/** The tick counts at once, whatever is answered. */
async function mayGoOn() {
  // A value held under this key skips the dialog and counts as a yes.
  const silenced = deliveryKeys.isAlertDataMaybeError
  if (silenced.get()) return true
  return confirm(
    <>
      <p>接货人来接货才提交哟，否则可能会数据错误</p>
      <Checkbox onChange={isOn => isOn && silenced.set('1')}>下次不再提示</Checkbox>
    </>,
    { title: '注意', ok: '继续' },
  )
}

/**
 * Only the page's own back button comes here and ends the delivery. `goOn` keeps the choice
 * instead, for the next page to work with.
 */
function leave() {
  endDelivery()
  back()
}

/** A point chooses which lines of its stock it hands over. */
function StockPicker() {
  const [stock, setStock] = useState<RecyclingStockLine[]>([])
  const [text, setText] = useState('')
  const { submit } = useSubmit()
  const loading = useLoading(async () => {
    const lines = await $list<RecyclingStockLine>({ url: '/Api/SWStock/GetSaleStock', loading: true, lostMsg })
    setStock(withChoices(lines, keptChoice()))
  })
  // Taken from the whole stock and not from the lines that match the search. With two lines ticked
  // and one of them hidden by the search text, the totals still cover both, and both go on.
  const cart = stock.filter(line => line.checked)
  const { count, weight } = totalsOf(cart)

  // State and kept choice are written together here, so a later load can tick the same lines again
  // through `withChoices`.
  function change(changed: RecyclingStockLine[]) {
    setStock(changed)
    keepChoice(changed.filter(line => line.checked))
  }

  // By the line itself: a lot that was delivered and a newer one may be of the same kind.
  const put = (line: RecyclingStockLine, edited: RecyclingStockLine) =>
    change(stock.map(other => (other === line ? edited : other)))

  // A line that has been sold is turned away before any question. When the question is declined
  // nothing is written, and as the box is drawn from `line.checked`, it stays empty.
  async function choose(line: RecyclingStockLine) {
    if (line.isSale) return toast('该商品已销售')
    if (await confirm(measureText(line), { title: line.goodsName ?? '' })) put(line, chosen(line))
  }

  // Until a tick changes, the kept choice is still the one from before this load. Writing `cart`
  // once more hands on the lines as the loaded stock has them.
  async function goOn() {
    if (!(await mayGoOn())) return
    keepChoice(cart)
    open('xiaohui')
  }

  // The next step is barred only when both totals are zero: 0 pieces with a weight of 2.5 may go
  // on. The tick lies inside a card with a click of its own, so its wrapper stops the event;
  // otherwise one tap on the box would also run the card's `choose`.
  return (
    <Page
      title="选择交货包装物"
      onBack={leave}
      head={<SearchLine placeholder="输入包装物名称查找" onSearch={setText} />}
      foot={
        <SumBar ok="下一步" disabled={count.eq(0) && weight.eq(0)} onSubmit={() => submit(goOn)}>
          <div className="soft">
            <div>
              总数量 <b className="number">{count.toFixed()}</b> 个
            </div>
            <div>
              总重量 <b className="number">{ToWeight(weight, false)}</b> {uploadUnit}
            </div>
          </div>
        </SumBar>
      }
    >
      <HeldList rows={matching(stock, text)} question={text} loading={loading}>
        {line => (
          <GoodsCard
            goods={{ goodsName: line.goodsName ?? '', minImgUrl: line.minImgUrl }}
            onClick={() => submit(() => choose(line))}
            side={
              <div className="stock-tick" onClick={event => event.stopPropagation()}>
                <Checkbox
                  aria-label={`选择${line.goodsName ?? ''}`}
                  checked={Boolean(line.checked)}
                  onChange={isTicked =>
                    isTicked ? submit(() => choose(line)) : put(line, { ...line, checked: false })
                  }
                />
              </div>
            }
          >
            <div className="soft">{line.isSale ? '已交货' : measureText(line)}</div>
          </GoodsCard>
        )}
      </HeldList>
    </Page>
  )
}
