import { getUrlParam } from '../../core/address'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { beginSale } from '../../sale/leaving'
import { BackToPayment } from '../../sale/payment/BackToPayment'
import { wholesale } from '../../sale/profile'
import { defaultWarehouse, getCKList } from '../../stock/warehouses'
import { uiKeys } from '../../ui/keys'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { SuitEditor } from '../editor/SuitEditor'
import { suitKeys } from '../keys'
import { getSuit } from '../requests'
import { partsSale, unsettledPartsSale } from '../sale/profile'
import { linesOf } from '../suit'

/** The editor lives on the keys. With an `id` that suit is loaded into them first. */
export default function SuitAdd() {
  if (uiKeys.isGuide.get()) return <CheckoutTour profile={wholesale} />
  const id = getUrlParam('id')
  const unsettled = unsettledPartsSale()
  if (!id) return <SuitEditor />
  return unsettled ? <BackToPayment sale={unsettled} /> : <SavedSuit id={id} />
}

function SavedSuit({ id }: { id: string }) {
  const record = useAnswer(async () => {
    const suit = await getSuit(id)
    // The kept list may be that of the store that was signed in before.
    const warehouse = defaultWarehouse(await getCKList())
    suitKeys.editSuit.set(suit)
    beginSale(partsSale)
    partsSale.keys.cart.set(linesOf(suit, warehouse?.id ?? ''))
    return suit
  })
  if (record.answer) return <SuitEditor loaded={record.answer} />
  return (
    <Page title="编辑套装-保存">
      <MissingRecord loading={record} />
    </Page>
  )
}
