import type { ReceiptTemplateItem } from '../../src/receipts/records'
import { type Action, ok } from '../erp'
import { firstTemplate } from '../ledger/receiptTemplates'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'

export const SystemSmallTicketList: Action = ({ world, user, query }) => {
  const type = query.get('type') ?? '1'
  return ok(
    world.receiptTemplates.get(`${user.storeId} ${type}`) ?? firstTemplate(type, storeOf(world, user).storeName),
  )
}

/** Keeps a whole template. Its type is told by the ids of its items; labels that the store added get one here. */
export const Edit: Action = ({ world, user, body }) => {
  const items = body as ReceiptTemplateItem[]
  const [, type] = items.map(item => /^template-(\d)-/.exec(item.id)).find(Boolean) ?? refuse('小票模板不存在')
  world.receiptTemplates.set(
    `${user.storeId} ${type}`,
    items.map(item => ({
      ...item,
      id: item.id || world.newId(`template-${type}-`),
      // The title is printed in the size that was chosen for it.
      showValue: item.ticketType === '标题样式' ? item.text : item.showValue,
    })),
  )
  return ok(true)
}
