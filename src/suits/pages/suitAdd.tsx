/*
 * Opens the suit editor, for a new suit straight from what the keys hold, or for a saved one after
 * loading it into them. The guide comes before either of them. `PaymentFirst` stands around both,
 * with a test for the sales that need not hold up this page.
 */
import { getUrlParam, keepArguments } from '../../core/navigation/address'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { InSale } from '../../sale/checkout/InSale'
import { beginSale } from '../../sale/leaving'
import { isOwnPayment, PaymentFirst } from '../../sale/payment/PaymentFirst'
import type { Payable } from '../../sale/payment/payment'
import { wholesale } from '../../sale/profile'
import { defaultWarehouse, getCKList } from '../../stock/warehouses'
import { uiKeys } from '../../ui/keys'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { SuitEditor } from '../editor/SuitEditor'
import { suitDrafts } from '../keys'
import { getSuit } from '../requests'
import { isPartsSale, partsSale } from '../sale/profile'
import { digest, linesOf } from '../suit'

/** The editor lives on the keys. With an `id` that suit is loaded into them first. */
export default function SuitAdd() {
  if (uiKeys.isGuide.get()) return <CheckoutTour profile={wholesale} />
  const id = getUrlParam('id')
  // With an `id` a new sale is about to begin, so even a payment from this very checkout does not
  // count as carrying on.
  const goesOn = (sale: Payable) => !id && isOwnPayment(sale, partsSale.pages.checkout, partsSale.flow)
  return (
    <PaymentFirst unless={sale => !isPartsSale(sale) || goesOn(sale)}>
      {id ? <SavedSuit id={id} /> : editor}
    </PaymentFirst>
  )
}

/**
 * Shared by both ways in, so the editor gets the same surroundings with or without an `id`.
 */
const editor = (
  <InSale profile={partsSale}>
    <SuitEditor />
  </InSale>
)

/**
 * Both requests come before `beginSale`, so a failed one leaves the current cart untouched. The
 * run is read after the sale has begun, because the drafts must belong to the new one.
 */
function SavedSuit({ id }: { id: string }) {
  const record = useAnswer(async () => {
    const suit = await getSuit(id)
    const warehouse = defaultWarehouse(await getCKList())
    beginSale(partsSale)
    const run = partsSale.flow.run()
    suitDrafts.editSuit(run).set(suit)
    suitDrafts.ownSuits(run).set([digest(suit)])
    // Without a default warehouse the lines get an empty id.
    partsSale.keys.cart.set(linesOf(suit, warehouse?.id ?? ''))
    // Neither a reload nor the way back may load the saved suit over what was changed.
    keepArguments({ id: undefined })
    return suit
  })
  // The editor may mount only now: it reads the saved suit once, at its start.
  if (record.answer) return editor
  return (
    <Page title="编辑套装-保存">
      <MissingRecord loading={record} />
    </Page>
  )
}
