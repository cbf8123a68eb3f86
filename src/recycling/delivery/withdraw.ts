/*
 * Withdraws a delivery note once the user has confirmed, handing the request and its texts to
 * `takeBack`.
 */
import { confirm, yesOrNo } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { words } from '../../core/values/words'
import { type Shown, takeBack } from '../takeBack'
import type { DeliveryNoteRecord } from './records'

/** Asks first. */
export async function withdrawNote({ id, orderNo }: DeliveryNoteRecord, shown: Shown) {
  if (
    !(await confirm(words`确定撤销交货单 ${orderNo}？撤销后不能恢复。`, { title: '撤销', ...yesOrNo, destroys: true }))
  )
    return
  const url = `/Api/SWOrderSale/Del?id=${encodeURIComponent(id)}&keyId=${guid()}`
  // `shown` is spread last, so a field it shares with the ones before it wins.
  await takeBack({ id, url, name: '交货单撤销', partner: orderNo, done: '撤销成功', ...shown })
}
