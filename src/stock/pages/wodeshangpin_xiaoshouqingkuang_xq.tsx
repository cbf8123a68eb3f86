/*
 * Shows the shared trade record detail for the kind `sale`.
 */
import { TradeRecordDetail } from '../trades/TradeRecords'

export default function Sale() {
  return <TradeRecordDetail of="sale" />
}
