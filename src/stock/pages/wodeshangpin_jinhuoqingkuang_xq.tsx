/*
 * Shows the shared trade record detail for the kind `purchase`.
 */
import { TradeRecordDetail } from '../trades/TradeRecords'

export default function Purchase() {
  return <TradeRecordDetail of="purchase" />
}
