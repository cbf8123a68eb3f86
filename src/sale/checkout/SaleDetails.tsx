/*
 * Draws the card with salesman, time, remark and the switches for receipt and cash drawer. Its
 * values belong to the parent: salesman and remark go back through `change`, the switches through
 * their own callbacks, and the time through the `clock` passed in. Only the list of clerks is
 * loaded here.
 */
import { device } from '../../core/host/host'
import { toldApart } from '../../ui/choices/options'
import { Switch } from '../../ui/choices/Tick'
import { type DocumentClock, DocumentTime, type Since } from '../../ui/forms/DocumentTime'
import { Field, Select } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { useSideList } from '../../ui/useAnswer'
import type { CheckoutState, Salesman } from './checkoutState'
import { loadSalesMan } from './salesman'

interface Props extends Pick<CheckoutState, 'salesman' | 'remark'> {
  clock: DocumentClock
  /** The earliest time that may be chosen, where it is not the store's own limit. */
  since?: Since
  /**
   * Gets just the field that was edited, so the parent has to merge it into its state and not
   * replace the whole.
   */
  change(edited: Partial<Pick<CheckoutState, 'salesman' | 'remark'>>): void
  prints: boolean
  onPrints(on: boolean): void
  /**
   * Shows only on a payment terminal, and only if `onCashBox` is given; elsewhere the value has no
   * effect on this card.
   */
  opensCashBox: boolean
  /** Absent where a sale opens no drawer. */
  onCashBox?(on: boolean): void
}

/** Who sells, when, and what goes with the sale. */
export function SaleDetails({ salesman, remark, clock, since, change, ...switches }: Props) {
  return (
    <section className="card" aria-label="单据信息">
      <SalesmanField salesman={salesman} onChange={next => change({ salesman: next })} />
      <Field label="开单时间">
        <DocumentTime clock={clock} since={since} />
      </Field>
      <Field label="备注">
        <TextInput placeholder="选填" value={remark} onChange={typed => change({ remark: typed })} />
      </Field>
      <Field label="打印小票">
        <Switch checked={switches.prints} onChange={switches.onPrints} />
      </Field>
      {switches.onCashBox && device() === 'paymentTerminal' && (
        <Field label="打开钱箱">
          <Switch checked={switches.opensCashBox} onChange={switches.onCashBox} />
        </Field>
      )}
    </section>
  )
}

/**
 * An id that matches no choice keeps the present salesman, so `onChange` never hands on undefined.
 */
export function SalesmanField({ salesman, onChange }: { salesman: Salesman; onChange(chosen: Salesman): void }) {
  const clerks = useSideList(loadSalesMan)
  // The present salesman may be missing from the list, for instance while it is empty. He is then
  // put in front, or the field would hold a value without an option.
  const choices = clerks.some(clerk => clerk.id === salesman.id) ? clerks : [salesman, ...clerks]
  // Built from `choices` and not from `clerks`, so that the added salesman is told apart from the
  // others too.
  const nameOf = toldApart(choices, ({ userName, phone }) => [userName, phone])
  return (
    <Field label="业务员">
      <Select
        value={salesman.id}
        options={choices.map(clerk => ({ value: clerk.id, label: nameOf(clerk) }))}
        onChange={id => onChange(choices.find(clerk => clerk.id === id) ?? salesman)}
      />
    </Field>
  )
}
