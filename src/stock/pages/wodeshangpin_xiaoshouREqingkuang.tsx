/*
 * Shows the shared trade record list for the kind `saleReturn`.
 */
import { TradeRecords } from '../trades/TradeRecords'

export default function SaleReturns() {
  return <TradeRecords of="saleReturn" />
}
