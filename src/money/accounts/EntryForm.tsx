/** The four forms that add an entry: to a picked holder's account or to the one handed over, of members or suppliers. */

import { type MutableRefObject, type ReactNode, useEffect, useRef, useState } from 'react'
import { uncut } from '../../core/input/typedNumber'
import { back, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { loading, lostMsg, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { Balance } from '../../ui/Balance'
import { pickOption } from '../../ui/choices/pickOption'
import { ChoiceField, Field, numberFields, textFields } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { beginNext, useForm } from '../../ui/forms/useForm'
import { useSubmit } from '../../ui/submit'
import { hasMoved, useAccountNow } from './accountList'
import {
  type EntryFields,
  entryBody,
  entryRules,
  flawOf,
  newAccountRules,
  offeredTypes,
  settlesBalance,
  toldEntry,
} from './entry'
import { getTypes, type Holder } from './holders'
import type { AccountSummary, CreditBillAddRequest } from './records'

interface Props {
  holder: Holder
  /** Without it the holder is picked. */
  account?: AccountSummary
  /** Takes the place of posting the entry at once. `onBooked` ends the form; what stands may be an earlier entry than the one shown. */
  save?(body: CreditBillAddRequest, fields: EntryFields, onBooked: (isAsShown?: boolean) => void): Promise<unknown>
  onEdit?(): void
  /** Further lines, below the amount. */
  children?(fields: EntryFields): ReactNode
}

/** A picker whose choices are asked for as the page opens, or at each tap. While it has none, a tap asks again. */
function usePicker<Choice extends { label: string }>(title: string, ask: () => Promise<Choice[]>, asksAhead: boolean) {
  const [choices, setChoices] = useState<Choice[]>([])
  useEffect(() => {
    if (asksAhead) ask().then(setChoices)
  }, [])
  return async () => pickOption(title, choices.length ? choices : await ask(), choice => choice.label)
}

/** The last balance that the user could read: as handed over, until it has been asked for again. */
type Seen = MutableRefObject<AccountSummary | undefined>

function BalanceField(props: { holder: Holder; account: AccountSummary; seen: Seen }) {
  const { account } = useAccountNow(props.holder, props.account)
  if (account) props.seen.current = account
  return <Field label="账户余额（元）">{account ? <Balance amount={account.accountAmount} /> : '--'}</Field>
}

export async function postAtOnce(data: CreditBillAddRequest, fields: EntryFields, onBooked: () => void) {
  await book({ ...toldEntry(data, fields), data, finish: onBooked })
  onBooked()
}

export function EntryForm({ holder, account, save = postAtOnce, onEdit, children }: Props) {
  const { noun, newAccount } = holder
  const rules = account ? entryRules : newAccountRules
  const form = useForm<EntryFields>({
    holder: account && {
      value: account.storeMemberId,
      name: account.storeMemberName,
      label: words`${account.storeMemberName}`,
    },
    amount: '',
    remark: '',
  })
  const fields = form.fields!
  const [marked, setMarked] = useState<Record<string, boolean>>({})
  const [balancesAsked, setBalancesAsked] = useState(0)
  const seen: Seen = useRef(account)
  const { submit } = useSubmit()
  const picked = { storeMemberId: fields.holder?.value ?? '', storeMemberName: fields.holder?.name }
  const showBalanceAnew = () => setBalancesAsked(balancesAsked + 1)
  const asksAhead = !newAccount.asksAtEachTap
  const pickHolder = usePicker(
    `选择${noun}`,
    () => newAccount.choices({ loading: 'covered', lostMsg }),
    asksAhead && !account,
  )
  const pickType = usePicker(
    '选择账款类型',
    async () => offeredTypes(await getTypes(holder), holder.prepayment, rules),
    asksAhead || account !== undefined,
  )

  function change(edited: Partial<EntryFields>) {
    onEdit?.()
    form.change(edited)
    const marks = Object.entries(edited).map(([field, value]) => [field, !value])
    setMarked(current => ({ ...current, ...Object.fromEntries(marks) }))
  }

  const choice = (field: 'holder' | 'type', label: string, pick: () => Promise<unknown>) => (
    <ChoiceField
      label={`${label} *`}
      placeholder={`请选择${label}`}
      text={fields[field]?.label ?? ''}
      aria-invalid={marked[field]}
      onClick={() => submit(() => pick().then(chosen => chosen && change({ [field]: chosen })))}
    />
  )

  /** Checks and books the entry, whoever holds the account. */
  async function addOneVip(addsAnother: boolean) {
    const flaw = flawOf(fields, noun, rules)
    if (flaw) {
      setMarked({ ...marked, [flaw.field]: true })
      return toast(flaw.text)
    }
    if (settlesBalance(fields.type) && (await loading(hasMoved(holder, picked, seen.current), { covered: true }))) {
      showBalanceAnew()
      return toast('账户余额有变动，请确认账款金额')
    }
    function onBooked(isAsShown = true) {
      if (isAsShown) success(`${noun}账款新增成功`)
      if (addsAnother) beginNext()
      else if (account) back()
      else replace(`${holder.pages}_list`)
    }
    const body = entryBody(fields, holder.storeMemberType)
    await form
      .save(() => save(body, fields, onBooked))
      .catch(failure => {
        // After a lost answer the balance tells whether the entry was booked.
        showBalanceAnew()
        throw failure
      })
  }

  const text = textFields(fields, change)
  const isFilled = fields.holder && fields.type && fields.amount
  return (
    <FormFrame
      title={`新增${noun}账款`}
      onBack={account ? undefined : () => replace(newAccount.backTo)}
      foot={<SaveButtons save={addOneVip} looksIdle={!account && newAccount.greysButtons && !isFilled} />}
    >
      <div className="card narrow">
        {account ? (
          <Field label={account.storeMemberTypeName ?? noun}>
            <b>{account.storeMemberName}</b>
          </Field>
        ) : (
          choice('holder', noun, pickHolder)
        )}
        {fields.holder && (
          <BalanceField key={picked.storeMemberId + balancesAsked} {...{ holder, seen }} account={picked} />
        )}
        {choice('type', '账款类型', pickType)}
        {numberFields(fields, change)('amount', '账款金额（元）*', {
          ...uncut,
          className: marked.amount ? 'wrong' : '',
          placeholder: account ? '请输入金额' : '请输入整数金额',
        })}
        {children?.(fields)}
        {text('remark', '备注')}
      </div>
    </FormFrame>
  )
}
