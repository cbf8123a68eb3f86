/** How an order form sends, and how it ends. */
import { bookUnderId } from '../../core/servers/book'
import { confirm, success } from '../../core/tell'
import { addMonths, dateText, now } from '../../core/values/time'
import { pickTime } from '../../ui/choices/pickTime'
import { orderFlow, orderFormDrafts } from '../keys'
import { totalOf } from '../orders/amounts'
import { forgetPictures } from '../pictures/useOrderPictures'
import type { RecyclingOrderRequest } from '../records'

/** The day of a late entry, within the last year; undefined when the user wants none. */
export async function askLateDay() {
  if (!(await confirm('选择的商品需要补账，请选择补账时间', { title: '', ok: '确认' }))) return undefined
  const latest = dateText(now())
  return pickTime({ title: '补账时间', value: latest, earliest: dateText(addMonths(now(), -12)), latest })
}

/** Nothing of a form is left for the next farmer. Other work stays, such as a purchase that his coming has interrupted. */
export function clearForm() {
  for (const draft of Object.values(orderFormDrafts)) draft('').remove()
  forgetPictures()
  orderFlow.end()
}

/** Answers the request that stands, which after a lost answer may be an earlier one. */
export async function sendOrder(name: string, body: Omit<RecyclingOrderRequest, 'id'>) {
  const { sent, isAsShown } = await bookUnderId<RecyclingOrderRequest>({
    url: '/Api/SWOrderPurchase/Add',
    name,
    about: [body.type, body.giver.trim()],
    partner: body.giver,
    goods: body.orderPurchaseGoods.map(line => ({
      id: line.specUnitId,
      name: line.containerName,
      count: line.quantity,
    })),
    sum: totalOf(body.orderPurchaseGoods),
    body: id => ({ id, ...body }),
  })
  clearForm()
  if (isAsShown) success('新增成功')
  return sent
}
