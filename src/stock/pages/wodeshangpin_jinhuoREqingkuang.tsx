/*
 * Shows the shared trade record list for the kind `purchaseReturn`.
 */
import { TradeRecords } from '../trades/TradeRecords'

export default function PurchaseReturns() {
  return <TradeRecords of="purchaseReturn" />
}
