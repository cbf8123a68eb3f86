import { getUrlParam } from '../../core/address'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { BackToPayment } from '../../sale/payment/BackToPayment'
import { wholesale } from '../../sale/profile'
import { defaultWarehouse, getCKList } from '../../stock/warehouses'
import { MissingRecord, useForm } from '../../ui/FormPage'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { SuitEditor } from '../editor/SuitEditor'
import { suitKeys } from '../keys'
import { getSuit } from '../requests'
import { unsettledPartsSale } from '../sale/profile'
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
  const record = useForm(async () => {
    const suit = await getSuit(id)
    const warehouse = defaultWarehouse() ?? defaultWarehouse(await getCKList())
    suitKeys.editSuit.set(suit)
    wholesale.keys.cart.set(linesOf(suit, warehouse?.id ?? ''))
    return suit
  })
  if (record.fields) return <SuitEditor loaded={record.fields} />
  return (
    <Page title="编辑套装-保存">
      <MissingRecord form={record} />
    </Page>
  )
}
