import { forgetPagesOf } from '../../core/navigation/address'
import { book, settleDoubt } from '../../core/servers/doubt'
import { confirm, success, yesOrNo } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { words } from '../../core/values/words'
import type { DeliveryNoteRecord } from './records'

/** Asks first. `onGone` also follows when the user has found an earlier try done; `reload` follows a lost answer. */
export async function withdrawNote({ id, orderNo }: DeliveryNoteRecord, onGone: () => void, reload?: () => void) {
  if (
    !(await confirm(words`确定撤销交货单 ${orderNo}？撤销后不能恢复。`, { title: '撤销', ...yesOrNo, destroys: true }))
  )
    return
  function finish() {
    settleDoubt(id)
    forgetPagesOf(id)
    onGone()
  }
  const url = `/Api/SWOrderSale/Del?id=${encodeURIComponent(id)}&keyId=${guid()}`
  await book({ url, name: '交货单撤销', about: id, partner: orderNo, reload, finish })
  success('撤销成功')
  finish()
}
