import { TradeRecordDetail } from '../TradeRecords'

export default function Sale() {
  return <TradeRecordDetail of="sale" />
}
