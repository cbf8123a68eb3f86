import { OrderList } from '../documents/OrderList'

/** What farmers have ordered in the store's web shop. */
export default () => <OrderList title="农户单据" orderChannel={2} detailPage="onlineOrderDetailForPeripheySale" />
