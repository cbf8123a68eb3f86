import { TradeRecordDetail } from '../TradeRecords'

export default function SaleReturn() {
  return <TradeRecordDetail of="saleReturn" />
}
