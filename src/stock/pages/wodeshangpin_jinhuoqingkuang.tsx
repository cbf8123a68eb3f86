/*
 * Shows the shared trade record list for the kind `purchase`.
 */
import { TradeRecords } from '../trades/TradeRecords'

export default function Purchases() {
  return <TradeRecords of="purchase" />
}
