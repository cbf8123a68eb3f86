/*
 * Runs the dialog in which another store is looked up and bound with an SMS code. The form's
 * values live in `openForm`, and the fields alter them through `change`. Typing a name or a phone
 * starts a delayed look-up, and `lookedUp` turns its result into field values or a warning.
 * `warningsOf` decides whether the form may be sent, and `provenStoreId` which store id goes with
 * it.
 */
import { useEffect, useState } from 'react'
import { $http, $list, GivenUp, showAnew } from '../../core/servers/server'
import { sendSmsCode } from '../../core/servers/smsCode'
import { lostMsg, success } from '../../core/tell'
import { Field, textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { type BindForm, emptyBindForm, lookedUp, provenStoreId, warningsOf } from './bindForm'
import './bindDialog.css'
import { digitKeys } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'
import type { BindingKind, FoundStore } from './records'

/** Binds a store of the platform; answers nothing when cancelled. `reload` shows what has come of a lost answer. */
export const openBindDialog = (kind: BindingKind, reload: () => unknown) =>
  openForm({
    title: `绑定连锁${kind.noun}`,
    fields: emptyBindForm,
    children: (form, change) => <BindFields kind={kind} form={form} change={change} />,
    check(form, change) {
      const warnings = warningsOf(form)
      if (warnings) change(warnings)
      return !warnings
    },
    async submit(form) {
      const { name, contact, phone, code } = form
      // `branchStoreId` is empty when the phone differs from that of the store found, and the
      // typed name and phone are then all that names the store. The contact comes from the look-up
      // alone, as its field is disabled.
      const data = {
        branchStoreId: provenStoreId(form),
        branchStoreName: name,
        contactName: contact,
        contactPhone: phone,
        verificationCode: code,
        isChainStore: kind.isChainStore,
      }
      await $http({ url: '/Api/BranchStore/AddBranchStore', data, lostMsg }).catch(showAnew(reload))
      success('绑定成功')
    },
  })

type Change = (edited: Partial<BindForm>) => void

/** Answers what takes a typed text. It is looked up after a second's pause; an answer to what was typed over is dropped. */
function useLookup(change: Change) {
  // Each keystroke stores a new object, so the effect runs again even if the text is the same as
  // before.
  const [typed, setTyped] = useState<{ by: 'name' | 'phone'; key: string }>()
  useEffect(() => {
    // An emptied field asks nothing, yet the clean-up of the run before has already cancelled its
    // look-up.
    if (!typed?.key) return
    let isCurrent = true
    const pause = setTimeout(async () => {
      const request = { url: '/Api/Store/GetStore', data: { key: typed.key }, loading: true, lostMsg }
      // Only the first store counts. An empty list leaves `store` undefined, and `lookedUp` then
      // warns at the field that was typed in.
      const [store] = await $list<FoundStore>(request)
      if (isCurrent) change(lookedUp(typed.by, store))
    }, 1000)
    // Both steps are needed: clearing the timer stops a look-up that has not begun, and the flag
    // drops the answer of one under way. With "a" and then "ab" typed 0.4 seconds apart, the timer
    // of "a" is cleared and only "ab" is asked for.
    return () => {
      isCurrent = false
      clearTimeout(pause)
    }
  }, [typed])
  return (by: 'name' | 'phone') => (key: string) => {
    // The text goes into the form at once, and only the look-up waits. Warnings stay as they are
    // here; a look-up that finds a store clears those of name and phone.
    change({ [by]: key })
    setTyped({ by, key })
  }
}

function BindFields({ kind: { noun, sendType }, form, change }: { kind: BindingKind; form: BindForm; change: Change }) {
  const text = textFields(form, change)
  const lookUp = useLookup(change)

  async function sendCode() {
    // An empty phone is treated like one that was not found: it gets the warning and no SMS is
    // sent.
    if (form.phone && !form.isPhoneUnknown) return sendSmsCode(form.phone, sendType)
    change({ isPhoneUnknown: true })
    // A plain return would resolve like a code that was sent, so the refusal must reject.
    throw new GivenUp()
  }

  return (
    <>
      {text('name', `${noun}名称：`, { placeholder: `请输入${noun}名称`, onChange: lookUp('name') })}
      {form.isNameUnknown && <p className="soft alarm bind-warning">店名未找到</p>}
      {text('phone', '店主手机：', { placeholder: '请输入店主手机号码', inputMode: 'tel', onChange: lookUp('phone') })}
      {form.isPhoneUnknown && <p className="soft alarm bind-warning">手机号码未找到</p>}
      {text('contact', '联系人：', { disabled: true })}
      <Field label="短信验证码：">
        <span className="field-with-button">
          <TextInput
            {...digitKeys}
            maxLength={4}
            className={form.isCodeMissing ? 'wrong' : undefined}
            value={form.code}
            onChange={code => change({ code, isCodeMissing: form.isCodeMissing && code.length < 4 })}
          />
          <SmsCodeButton rest={60} send={sendCode} />
        </span>
      </Field>
    </>
  )
}
