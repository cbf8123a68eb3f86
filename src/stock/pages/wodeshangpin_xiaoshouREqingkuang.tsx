import { TradeRecords } from '../TradeRecords'

export default function SaleReturns() {
  return <TradeRecords of="saleReturn" />
}
