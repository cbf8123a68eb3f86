/*
 * Opens the two forms that an exchange needs: one for the count of a product, one for the code
 * sent to the member's phone. Both hold their entries as text in the form's fields, refuse them
 * through `checks`, and return what `openForm` gives. The count form keeps to the stock through
 * `withinStock`, at its opening as well as on each change.
 */
import { CountField } from '../../cart/lineFields'
import { amountOf } from '../../cart/lines'
import { $http } from '../../core/servers/server'
import { SmsSendType } from '../../core/servers/smsCode'
import { lostMsg, success } from '../../core/tell'
import { decimal } from '../../core/values/money'
import type { MemberRecord } from '../../members/records'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { digitKeys } from '../../ui/forms/NumberInput'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { TextInput } from '../../ui/forms/TextInput'
import { unitScore, withinStock } from './cart'
import type { ScoreGoodsRecord } from './records'

/**
 * The first count is cut to the stock too, as the stock may have fallen since it was chosen. A
 * check refuses when its function answers true, so 0.5 is met with `refusal`, in line with
 * `withCount`, which keeps no line below 1.
 */
export const askCount = (goods: ScoreGoodsRecord, count: number, refusal: string) =>
  openForm({
    title: goods.goodsName,
    fields: { count: withinStock(goods, String(count)) },
    checks: [[({ count }) => decimal(count).lt(1), refusal]],
    // What is typed is capped before it is stored, so the subtotal is never that of a count above
    // the stock. At a score of 0.1 and a count of 3 it shows 0.3.
    children: ({ count }, change) => (
      <>
        <Field label="单个积分：">{unitScore(goods)}</Field>
        <CountField unit="件" value={count} onChange={typed => change({ count: withinStock(goods, typed) })} />
        <Field label="积分小计：">
          <span className="price">{amountOf({ price: unitScore(goods), count }).toNumber()}</span>
        </Field>
      </>
    ),
  })

/** The member agrees to an exchange by the code that his phone is sent. */
export function askSmsCode({ phoneNumber: phone, isUpdateStoreMmeberPhone }: MemberRecord) {
  // The button rests from the tap on, whatever the answer.
  async function send() {
    // The request is not awaited, so `send` is done before the server answers; the word of success
    // waits for the answer.
    const data = { phone, sendType: SmsSendType.pointsOrder }
    $http({ url: '/Api/Erp/SendPhoneMsg', data, loading: true, lostMsg }).then(() => success('发送成功，请注意查收'))
  }
  // `syncs` starts as 是 and stays so when the choice is not shown. That does no harm in
  // `exchangeOrder`, which asks for the member's flag as well.
  return openForm({
    title: '需要验证会员手机号码后进行结算',
    fields: { code: '', syncs: '是' },
    checks: [[({ code }) => !code, '请输入正确的验证码']],
    // The choice to sync appears only for a member whose flag is set. The button's label shows one
    // less than `left`, so 61 reads as 60 and 1 reads as 0 before the plain label returns.
    children: ({ code, syncs }, change) => (
      <>
        <Field label="手机号码：">{phone}</Field>
        {isUpdateStoreMmeberPhone && (
          <ChoiceButtons
            label="同步电话号码："
            options={asOptions(['是', '否'])}
            value={syncs}
            onChange={syncs => change({ syncs })}
          />
        )}
        <Field label="验证码：">
          <div className="field-with-button">
            <TextInput {...digitKeys} autoComplete="one-time-code" value={code} onChange={code => change({ code })} />
            <SmsCodeButton send={send} rest={61} label={left => (left > 0 ? `点击发送(${left - 1})` : '点击发送')} />
          </div>
        </Field>
      </>
    ),
  })
}
