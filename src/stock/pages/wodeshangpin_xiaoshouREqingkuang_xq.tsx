/*
 * Shows the shared trade record detail for the kind `saleReturn`.
 */
import { TradeRecordDetail } from '../trades/TradeRecords'

export default function SaleReturn() {
  return <TradeRecordDetail of="saleReturn" />
}
