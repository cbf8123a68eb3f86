import { TradeRecordDetail } from '../TradeRecords'

export default function PurchaseReturn() {
  return <TradeRecordDetail of="purchaseReturn" />
}
