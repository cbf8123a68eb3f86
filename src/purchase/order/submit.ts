import { hasSwitch } from '../../account/menu'
import { kept } from '../../core/keys'
import { book } from '../../core/servers/book'
import { alert, confirm, loading, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { mayGiveAway } from '../../money/mayGiveAway'
import { currentPrices } from '../../stock/buying/salePrices'
import { boughtLines } from '../cart'
import { billOf, calculatemoney, lacksProductionDate, type Order, purchaseRequest, withSharedDates } from './order'
import type { BookedPurchase } from './receipt'

/** Where and when the goods come in. */
interface Arrival {
  /** Undefined when there is none, which the user has been told. */
  warehouse(): Promise<{ id: string } | undefined>
  orderTime: string
  /** Ends the order when the user has found that an earlier try stands. */
  finish(): void
}

/** The order as a write in doubt is told. */
export const purchaseMatter = (order: Order) => ({
  name: '进货单',
  url: '/api/OrderPurchase/Add',
  about: order.supplier?.id,
  partner: order.supplier?.supplierName,
  goods: boughtLines(order.lines).map(line => ({ id: line.id, name: line.goodName, count: line.number })),
  sum: calculatemoney(order).payAmount,
})

/** Checks an order and books it. Undefined when a check or the user stopped it; fails as `book` does. */
export async function submitPurchaseOrder(order: Order, arrival: Arrival): Promise<BookedPurchase | undefined> {
  const { supplier } = order
  const needsDates = hasSwitch('R_ERP_1034016')
  const lines = needsDates ? withSharedDates(order.lines) : order.lines
  if (!supplier) return void alert('请选择供应商')
  if (lines.length === 0) return void toast('需要添加商品')
  if (!(await mayGiveAway(billOf(order), order))) return
  const warehouse = await arrival.warehouse()
  if (!warehouse) return
  const prices = await loading(currentPrices(boughtLines(lines)), { covered: true })
  const unpriced = boughtLines(lines).find(({ id }) => !prices.has(id))
  if (unpriced) return void toast(words`价格获取出现异常：${unpriced.goodName}`)
  if (needsDates && lacksProductionDate(lines)) {
    return void alert('根据相关规定，农药商品的生产日期必填,请填写相关商品的生产日期')
  }
  const isRestricted = lines.some(line => line.isEnable || line.isLimit)
  if (isRestricted && !(await confirm('进货商品清单里含有禁限用药，确定是否继续进货？'))) return

  const user = kept.cookieUserInfo.get()
  const request = purchaseRequest({ ...order, lines }, supplier, {
    user,
    wareHouseId: warehouse.id,
    orderTime: arrival.orderTime,
    prices,
  })
  const { data, dataExtend } = await book<{ qrUrl?: string | null }, string | null>({
    ...purchaseMatter(order),
    data: request,
    finish: arrival.finish,
  })
  return { request, supplier, orderNo: dataExtend ?? '', qrUrl: data?.qrUrl ?? '' }
}
