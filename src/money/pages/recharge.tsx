/*
 * Sells platform score to the store in one screen: an amount is picked from presets or typed,
 * priced, and turned into an order whose code is shown as a QR image. The balance, unit, goods and
 * payment ways are asked for as the page opens, but only the goods and payment ways are waited for
 * when the order is placed. The preset and the typed text form one choice, in which a preset wins
 * and undefined hands over to the text. The recharge object made on first render runs the order
 * and reports back through the setters it was given.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { host } from '../../core/host/host'
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { $http, $list, orElse } from '../../core/servers/server'
import { loading, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { Field } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { QrImage } from '../../ui/QrImage'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useNeeded } from '../../ui/useNeeded'
import type { PayWaySetup } from '../codePayment'
import { payingApp } from '../payOrders'
import { createRecharge, type ShownOrder } from '../score/recharge'
import { deviceClass, moneyFor, payWayOf, presets, wholeUnits } from '../score/rechargeOrder'
import './recharge.css'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { NumberInput } from '../../ui/forms/NumberInput'

/** What a call answers, once it has. A lost one says nothing, and the page goes on without it. */
const useData = <Data,>(url: string) => useAnswer(() => $http<Data>({ url, lostMsg: '' })).answer?.data

/**
 * Tells the server's message when no way comes back, yet still answers an empty list, so the
 * caller has one shape to handle.
 */
async function getPayWays(): Promise<PayWaySetup[]> {
  const { data, msg } = await $http<PayWaySetup[]>({ url: '/Api/ERPSK/QueryChargePayWay', lostMsg: '' })
  if (!data?.length) toast(msg)
  return data ?? []
}

const getScoreGoods = () =>
  $list<{ id: string }>({
    url: '/Api/PayGoods/PayGoodsList',
    data: { pageIndex: 1, pageSize: 10, platform: 1, type: 4 },
    lostMsg: '',
  })

const thisDevice = () =>
  deviceClass({ brand: host()?.getPinpai(), info: host()?.getDeviceInfo(), wide: host()?.isWideScreen?.() })

/**
 * Being one function for the module, it keeps its identity, so React calls it when a card mounts
 * or unmounts and not at each render. The card is keyed by order number, so a new order mounts a
 * new card and scrolls to it; on unmount the card is null.
 */
const intoView = (card: HTMLElement | null) => card?.scrollIntoView()

/** The store buys platform score: by a QR code at a counter, in the payment app on a phone. */
export default function Recharge() {
  const score = useData<number>('/Api/Store/GetScore')
  // A lost answer and a minimum of 0 both fall back to units of 100.
  const unit = toMoney(useData<number>('/Api/PayGoods/GetMinScore')) || 100
  // An order that does not say what is bought would be paid all the same.
  const goods = useNeeded(getScoreGoods, '未能获取充值商品，没有下单。')
  // The state holds the promise itself, so the request starts once, on first render, and place()
  // can await it later. Its failure is turned into an empty list here, so the await there does not
  // throw for it.
  const [payWays] = useState(() => getPayWays().catch(orElse([])))
  /** Undefined while the typed amount counts. */
  const [preset, setPreset] = useState<number | undefined>(presets[0])
  const [typed, setTyped] = useState('')
  const [order, setOrder] = useState<ShownOrder>()
  const { submit } = useSubmit()
  // Made once, so that the order under way outlives renders. The callbacks are caught from the
  // first render, which is sound because they use state setters and constants only.
  const [recharge] = useState(() =>
    createRecharge({
      show: setOrder,
      startOver: () => setPreset(presets[0]),
      openRecords: () => open('rechargeRecord'),
    }),
  )

  // Called without an argument when the number field gets focus, which hands the choice to the
  // typed text. Tapping the preset already chosen does not clear the recharge.
  function choose(chosen?: number) {
    if (chosen !== preset) recharge.clear()
    setPreset(chosen)
  }

  function type(text: string) {
    recharge.clear()
    setTyped(text)
  }

  // Puts the rounded amount back into the field, so the clerk sees the number that will be
  // ordered.
  const correctTyped = () => setTyped(String(wholeUnits(typed, unit)))

  // correctTyped() changes only what the next render shows; typed in this call stays the old text.
  // That is why the amount is worked out again with wholeUnits below instead of being read back
  // from the state.
  async function place() {
    // A tap on a button does not leave the field on every device.
    if (!preset) correctTyped()
    const device = thisDevice()
    const [scoreGoods] = await goods.known()
    return recharge.place({
      money: moneyFor(preset ?? wholeUnits(typed, unit)),
      goodsId: scoreGoods?.id ?? null,
      payWay: payWayOf(await loading(payWays, { covered: true }), device),
      device,
      user: kept.cookieUserInfo.get(),
      sourceUrl: location.href,
      app: payingApp(),
    })
  }

  // Follows the raw text while it is typed, before it is corrected to whole units. A due of 12 is
  // shown as 12 and one of 12.5 as 12.50.
  const due = moneyFor(preset ?? typed)
  return (
    <FormFrame
      title="积分充值"
      onBack={() => replace('index')}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => submit(place)}>
            立即充值
          </Button>
        </div>
      }
    >
      <div className="card narrow recharge">
        <Field label="当前积分">
          <b className="number">{score ?? '--'}</b>
        </Field>
        <ChoiceButtons
          options={presets.map(value => ({
            value,
            label: (
              <>
                {value}积分 <span className="soft">{moneyFor(value)}元</span>
              </>
            ),
          }))}
          value={preset}
          onChange={choose}
        />
        <Field label="其他数量">
          <NumberInput
            maxLength={10}
            placeholder={`${unit}积分的整数倍`}
            value={preset ? '' : typed}
            onFocus={() => choose()}
            onChange={type}
            onBlur={correctTyped}
          />
        </Field>
        <Field label="应付金额">
          <span className="price">{Number.isInteger(due) ? due : due.toFixed(2)} 元</span>
        </Field>
      </div>
      {order && (
        <div key={order.orderNo} ref={intoView} className="card narrow recharge-code">
          <p>{order.text}</p>
          <p className="soft">等待用户支付，等待时间2分钟！</p>
          <QrImage text={order.code} size={200} />
        </div>
      )}
    </FormFrame>
  )
}
