/*
 * Shows the shared trade record list for the kind `sale`.
 */
import { TradeRecords } from '../trades/TradeRecords'

export default function Sales() {
  return <TradeRecords of="sale" />
}
