import { TradeRecords } from '../TradeRecords'

export default function PurchaseReturns() {
  return <TradeRecords of="purchaseReturn" />
}
