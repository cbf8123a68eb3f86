import { TradeRecords } from '../TradeRecords'

export default function Purchases() {
  return <TradeRecords of="purchase" />
}
