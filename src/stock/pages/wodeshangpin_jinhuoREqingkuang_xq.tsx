/*
 * Shows the shared trade record detail for the kind `purchaseReturn`.
 */
import { TradeRecordDetail } from '../trades/TradeRecords'

export default function PurchaseReturn() {
  return <TradeRecordDetail of="purchaseReturn" />
}
