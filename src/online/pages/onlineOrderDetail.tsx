/*
 * Shows an online order whose stock does not follow the warehouse.
 */
import { OrderDetail } from '../documents/OrderDetail'
import { unlessUnpaidInWebShop } from '../documents/settlement'

export default () => <OrderDetail openAmounts={unlessUnpaidInWebShop} stockFollowsWarehouse={false} />
