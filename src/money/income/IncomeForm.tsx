/*
 * Shows the form for a new income and hands what was typed to the collector as a wish. Submitting
 * first settles earlier charges, and only if that finds nothing is the customer's code asked for.
 * The form does not close on submit: the errand's `onBooked` closes it once the booking has
 * succeeded. Each edit, and closing, withdraws the errand, so no code is charged for outdated
 * fields.
 */
import { useState } from 'react'
import type { Check } from '../../core/input/checks'
import { success } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { decimal } from '../../core/values/money'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import type { Option } from '../../ui/choices/options'
import { Switch } from '../../ui/choices/Tick'
import { ChoiceField, Field, textFields } from '../../ui/forms/Field'
import { FormDialogBox, openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { ScanWay } from '../codePayment'
import type { Collector } from '../collection/collector'
import type { Wish } from '../collection/records'
import type { StoreIncomeRequest } from './records'

interface Fields {
  type?: Option
  amount: string
  prints: boolean
  remark: string
}

/**
 * The type must be checked before submission, because `wishOf` reads it without a guard.
 */
const checks: Check<Fields>[] = [
  [({ type }) => !type, '请选择收款类型'],
  [({ amount }) => decimal(amount).lte(0), '请输入正确的收款金额'],
]

/**
 * The amount is fixed to two decimals before it enters `matter`, so type "1" with "5" or "5.0"
 * both give "1 5.00" and count as the same matter. The remark is not part of it. The body lacks
 * `id`, which `bookCharge` adds from the charge.
 */
function wishOf({ type, prints, remark, ...typed }: Fields, formId: string): Wish {
  const { value: incomeId, label: incomeName } = type!
  const amount = decimal(typed.amount).toFixed(2)
  const body: Omit<StoreIncomeRequest, 'id'> = { amount, incomeId, remark, incomeName }
  const receipt = prints ? { receiptType: `${incomeName}单据`, payAmount: amount, remark } : undefined
  return { money: amount, name: incomeName, matter: `${incomeId} ${amount}`, formId, body, receipt }
}

async function chooseType(types: Option[], current?: Option) {
  const chosen = await openForm({
    title: '收款类型选择',
    fields: { id: current?.value ?? '' },
    children: ({ id }, change) => <ChoiceButtons options={types} value={id} onChange={id => change({ id })} />,
  })
  return chosen ? types.find(({ value }) => value === chosen.id) : current
}

interface Props {
  types: Option[]
  way: ScanWay
  collection: Collector
  onBooked(): void
  onClose(): void
}

/** Stays open while the customer pays, and closes when his money is booked. */
export function IncomeForm({ types, way, collection, onBooked: tellBooked, onClose }: Props) {
  // Stays the same while the form is open, so a second submit of the same matter finds a charge
  // already paid for it and books that instead of charging again.
  const [formId] = useState(guid)

  function close() {
    collection.withdraw()
    onClose()
  }

  async function check(fields: Fields) {
    // Runs while the collection is still in its booking phase, where the withdrawal in `close`
    // changes nothing; the `booked` event then ends it.
    const onBooked = () => {
      success('收款成功')
      close()
      tellBooked()
    }
    const errand = { wish: wishOf(fields, formId), way, onBooked }
    if (!(await collection.settleEarlier(errand))) collection.collect(errand)
    return false
  }

  function children(fields: Fields, take: (edited: Partial<Fields>) => void) {
    // Withdraws before the edit is taken, for the remark and the print switch too, since the
    // errand holds a wish made from the earlier fields.
    const change = (edited: Partial<Fields>) => {
      collection.withdraw()
      take(edited)
    }
    return (
      <>
        <ChoiceField
          label="* 收款类型："
          placeholder="请选择收款类型"
          text={fields.type?.label ?? ''}
          onClick={async () => change({ type: await chooseType(types, fields.type) })}
        />
        <Field label="* 金额(元)：">
          <NumberInput
            placeholder="请输入收款金额"
            maxLength={12}
            value={fields.amount}
            onChange={amount => change({ amount })}
          />
        </Field>
        <Field label="打印凭据：">
          <Switch checked={fields.prints} onChange={prints => change({ prints })} />
        </Field>
        {textFields(fields, change)('remark', '备注：', { placeholder: '请输入收款备注' })}
      </>
    )
  }

  const fields: Fields = { amount: '', prints: false, remark: '' }
  return <FormDialogBox form={{ title: '新增收款', fields, children, checks, check }} finish={close} />
}
