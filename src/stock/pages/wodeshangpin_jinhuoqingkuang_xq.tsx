import { TradeRecordDetail } from '../TradeRecords'

export default function Purchase() {
  return <TradeRecordDetail of="purchase" />
}
