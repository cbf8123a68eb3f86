import { OrderDetail } from '../documents/OrderDetail'
import { unlessPaidOnline } from '../documents/settlement'

/** An order of the web shop. */
export default () => <OrderDetail openAmounts={unlessPaidOnline} stockFollowsWarehouse />
