import { TradeRecords } from '../TradeRecords'

export default function Sales() {
  return <TradeRecords of="sale" />
}
