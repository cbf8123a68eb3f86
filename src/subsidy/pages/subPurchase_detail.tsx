/*
 * Shows the lines of the order whose id the purchase list has stored, the empty picture if it has
 * none, and MissingRecord while there is no answer.
 */
import { back } from '../../core/navigation/address'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { LineCards } from '../cards'
import { subsidyKeys } from '../keys'
import type { PurchaseLine } from '../records'
import { $rows, withArgument } from '../server'

async function getLines() {
  const id = subsidyKeys.orderPurchaseId.get()
  // Without an id no request is made, and the page shows as empty, not as failed.
  return id ? $rows<PurchaseLine>({ url: withArgument('/api/OrderPurchase/GetDetails', 'OrderId', id) }) : []
}

function leave() {
  // Leaving by the page's back button drops the id.
  subsidyKeys.orderPurchaseId.remove()
  back()
}

export default function PurchaseLines() {
  const { answer: lines, ...loading } = useAnswer(getLines)
  return (
    <Page title="采购详情" onBack={leave}>
      {lines ? (
        <div className="cards narrow">{lines.length > 0 ? <LineCards lines={lines} /> : <EmptyPicture />}</div>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
