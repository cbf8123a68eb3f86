import { OrderList } from '../orders/OrderList'

/** What the central point has taken over. */
export default () => (
  <OrderList
    title="接货单据"
    placeholder="请输入要查询的交回人姓名"
    kind={{ dataSourceType: 3, orderType: 2 }}
    detailPage="jiehuo_dj_xq"
  />
)
