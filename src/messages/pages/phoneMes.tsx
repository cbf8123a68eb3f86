/*
 * Composes one text for many members and sends it once its price is accepted. The composition
 * lives in React state and is also kept outside it, because the signature, the template and the
 * recipients are chosen on other pages and this one must find its text again afterwards. Sending
 * runs in a fixed order: local checks, a quote from the server, the user's consent, the booking,
 * then a cleared form and fresh figures. The same sending object serves the booking and the
 * reminder about an earlier doubtful one.
 */
import { Button, TextArea } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import type { Doubt } from '../../core/servers/doubtRules'
import { $http, $record, showAnew } from '../../core/servers/server'
import { confirm, lostMsg, passes, success } from '../../core/tell'
import { getStoreScore } from '../../members/points/storeScore'
import { Entries } from '../../ui/Entries'
import { ChoiceField, Field } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { TextInput } from '../../ui/forms/TextInput'
import { InFlow } from '../../ui/InFlow'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { smsFlow, smsKeys } from '../keys'
import type { BulkSmsQuote } from '../records'
import {
  type Composition,
  GREETING,
  OPT_OUT,
  requestOf,
  sendChecks,
  sendingOf,
  withoutSent,
  withText,
} from '../sms/composition'
import { confirmQuote } from '../sms/confirmQuote'
import { forgetComposition, keepTyped, keptComposition } from '../sms/keptComposition'
import { namesOf, nobody } from '../sms/selection'
import '../sms/sms.css'

export default () => (
  <InFlow flow={smsFlow}>
    <Composer />
  </InFlow>
)

/** How many text messages the store may still send. */
const msgCount = () =>
  $http<number>({ url: '/Api/SMS/QueryAvailableCount', lostMsg: '短信剩余条数请求失败，请稍后重试' })

/** One text to many members, paid for with the store's score. */
function Composer() {
  // Starts from what was kept, so the text outlives a visit to another page.
  const [composition, setComposition] = useState(keptComposition)
  const { signature, text, recipients, isAll } = composition
  const score = useAnswer(getStoreScore)
  const available = useAnswer(msgCount)
  const { submit } = useSubmit()

  // Built anew on each render, so its callbacks work on the composition of the render that they
  // came from.
  const sending = {
    ...sendingOf(composition),
    // Both figures are asked for again, the score and the number of messages left.
    reload() {
      score.load()
      available.load()
    },
    // The signature stays for the next text. The recipients and the text are cleared, both in what
    // is kept and on screen, so that the sent message is not offered again.
    finish() {
      forgetComposition()
      setComposition({ ...nobody, signature, text: '' })
    },
    // Takes out what the earlier bookings cover and leaves the rest in the form. The recipients
    // are stored as well as shown, so that key and screen agree.
    dropBooked(earlier: Doubt[]) {
      const left = withoutSent(composition, earlier)
      smsKeys.phoneMum.set(left.recipients)
      setComposition(left)
    },
  }
  // The empty dependency list makes this run on mounting and not on each keystroke. Without a kept
  // text there is nothing to be reminded of.
  useEffect(() => {
    if (text) remindOfDoubt(sending)
  }, [])

  // Every edit of the signature or the text comes through here, so what is kept does not fall
  // behind the screen.
  function change(next: Composition) {
    keepTyped(next)
    setComposition(next)
  }

  // Keeps the composition before the page changes. The choices of signature, template and
  // recipients and both histories are opened this way.
  function visit(page: string) {
    keepTyped(composition)
    open(page)
  }

  // A text or a recipient counts as begun, a signature alone does not, so a form with only a
  // signature is left without a question. On refusal nothing is forgotten and the page stays.
  async function giveUp() {
    const isBegun = text !== '' || recipients.length > 0
    if (isBegun && !(await confirm('确定要放弃这条短信吗？', { ok: '放弃', destroys: true }))) return
    forgetComposition()
    smsFlow.end()
    back()
  }

  // The request is built once, so the quote that the user accepts and the booking are for the same
  // data. Failed checks or a declined quote end here, before anything is booked.
  async function send() {
    if (!passes(sendChecks, composition)) return
    const data = requestOf(composition)
    const quote = await $record<BulkSmsQuote>({ url: '/Api/SMS/Confirm', data, loading: 'covered', lostMsg })
    if (!(await confirmQuote(quote))) return
    // Another counter may have spent the score.
    await book({ ...sending, data }).catch(showAnew(sending.reload))
    // Reached only if the awaited booking did not throw. The form is emptied before the figures
    // are asked for again.
    success('发送成功')
    sending.finish()
    sending.reload()
  }

  return (
    <FormFrame
      title="群发短信"
      onBack={giveUp}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => submit(send)}>
            发送
          </Button>
        </div>
      }
    >
      <div className="card narrow ends">
        <span>
          店铺积分 <b className="number">{score.answer ?? '--'}</b>
        </span>
        <span>
          剩余短信 <b className="number">{available.answer?.data ?? '--'}</b> 条
        </span>
      </div>
      <div className="card narrow sms-form">
        <div className="field-with-button">
          <Field wide label="短信签名">
            <TextInput
              placeholder="2至12个字"
              value={signature}
              onChange={signature => change({ ...composition, signature })}
            />
          </Field>
          <Button
            onClick={() => {
              // Removes an earlier pick, so the key is empty until signChoose stores a new one.
              smsKeys.signChoose.remove()
              visit('signChoose')
            }}
          >
            选择签名
          </Button>
        </div>
        <Field wide label="短信内容">
          <TextArea
            rows={3}
            placeholder="请输入短信内容"
            value={text}
            onChange={typed => change(withText(composition, typed))}
          />
        </Field>
        <div className="field-with-button">
          <span className="soft">
            前后会加上“{GREETING}”和“{OPT_OUT}”
          </span>
          <Button onClick={() => visit('mbChoose')}>选择模板</Button>
        </div>
        <ChoiceField
          wide
          label={isAll ? '收信人（全部会员）' : `收信人（${recipients.length}人）`}
          placeholder="点击选择会员"
          text={namesOf(recipients)}
          onClick={() => visit('phoneMumber')}
        />
      </div>
      <Entries
        entries={[
          ['短信历史', () => visit('historyRecord')],
          ['短信订单', () => visit('orderHistoryRecord')],
        ]}
      />
    </FormFrame>
  )
}
