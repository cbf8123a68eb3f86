import { OrderList } from '../orders/OrderList'

/** What a point has taken back from farmers. */
export default () => (
  <OrderList
    title="固废回收"
    placeholder="请输入要查询的交回人电话"
    kind={{ orderType: 1 }}
    detailPage="jiehuo_jinhuo_xq"
    formPage="jiehuo_jinhuo_add"
  />
)
