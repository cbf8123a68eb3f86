/*
 * Adds an entry to the member account that was handed over, and takes the money when the entry is
 * a prepayment. A save first settles an earlier collection, then asks about a possible repeat, and
 * only then collects online or books directly. Entries that are not prepayments skip the
 * collection and the receipt, but still go through the repeat question.
 */
import { useState } from 'react'
import { bookUnderId } from '../../core/servers/book'
import { askIfRepeat } from '../../core/servers/doubtQuestions'
import { toast } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { EntryForm } from '../accounts/EntryForm'
import { ADD_ENTRY, type EntryFields, entryWish, isCollected, toldEntry } from '../accounts/entry'
import { member } from '../accounts/holders'
import type { AccountSummary, CreditBillAddRequest } from '../accounts/records'
import { scanWay } from '../codePayment'
import { printCollection } from '../collection/receipt'
import { useCollection } from '../collection/useCollection'
import { HandedOver } from '../HandedOver'
import { payWaysMsg, usePayWays } from '../usePayWays'

/** An entry on a member's account. His prepayment is taken in cash or by payment code, and may get a receipt. */
function MemberEntry({ account }: { account: AccountSummary }) {
  // guid is passed uncalled, so React runs it once and repeated saves from this form carry the
  // same id.
  const [formId] = useState(guid)
  const [prints, setPrints] = useState(false)
  // This default counts only where a scan way exists; without one the choice is hidden and the
  // prepayment is booked directly.
  const [payWay, setPayWay] = useState('在线收款')
  const { payWays } = usePayWays()
  const way = scanWay(payWays ?? [])
  const collection = useCollection(ADD_ENTRY)

  async function save(entry: CreditBillAddRequest, fields: EntryFields, onBooked: (isAsShown?: boolean) => void) {
    const { actualAmount: money, remark } = entry
    const { storeMemberName: memberName, storeMemberTypeName: memberType } = account
    const isPrepaid = isCollected(fields.type)
    // Until the pay ways have arrived it is unknown whether the money can be taken online, so a
    // prepayment is held back.
    if (isPrepaid && !payWays) return toast(payWaysMsg)
    const receipt =
      isPrepaid && prints ? { receiptType: '预付款单据', payAmount: money, remark, memberName, memberType } : undefined
    const wish = { ...entryWish(entry, fields, formId), receipt }
    const isOnline = isPrepaid && way && payWay === '在线收款'

    // Whatever form or way of paying an entry in doubt came by, it is asked for before more money is taken.
    const write = { ...toldEntry(entry, fields), finish: onBooked }
    if (isPrepaid && (await collection.settleEarlier({ wish, onBooked }))) return
    const earlier = await askIfRepeat<typeof wish.body>(write)
    // An entry recognised as a repeat is booked under its earlier id instead of starting a new
    // online collection.
    if (isOnline && !earlier) return collection.collect({ wish, way, onBooked })
    const { isAsShown } = await bookUnderId({ ...write, body: id => ({ ...wish.body, id }) }, earlier)
    // The receipt is printed only when the booking matches what the form shows.
    if (receipt && isAsShown) printCollection(receipt, '现金')
    onBooked(isAsShown)
  }

  // Withdraws the collection before a new choice is stored, as onEdit does for the form's own
  // fields. The comma in <Value,> keeps the type parameter from being read as a JSX tag.
  const edits =
    <Value,>(set: (value: Value) => void) =>
    (value: Value) => {
      collection.withdraw()
      set(value)
    }

  return (
    <EntryForm holder={member} account={account} save={save} onEdit={collection.withdraw}>
      {({ type }) =>
        isCollected(type) && (
          <>
            {way && (
              <ChoiceButtons
                label="收款方式"
                options={asOptions(['现金', '在线收款'])}
                value={payWay}
                onChange={edits(setPayWay)}
              />
            )}
            <Field label="打印凭据">
              <Switch checked={prints} onChange={edits(setPrints)} />
            </Field>
          </>
        )
      }
    </EntryForm>
  )
}

export default () => (
  <HandedOver entry={member.keys.account} title="新增会员账款">
    {account => <MemberEntry account={account} />}
  </HandedOver>
)
