import { OrderList } from '../documents/OrderList'

/** The orders between this store and those that it is bound to. */
export default () => <OrderList title="我的单据" orderChannel={1} detailPage="onlineOrderDetail" />
