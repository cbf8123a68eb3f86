/*
 * Takes opinions from a store. The keys of opinionTypes decide what Add accepts, and TypeList
 * offers the client the same table to choose from.
 */
import { type Action, ok } from '../erp'
import { opinionTypes } from '../ledger/feedback'
import { refuse } from '../refuse'
import { typeEntries } from './answers/messages'

export const TypeList: Action = () => ok(typeEntries(opinionTypes))

export const Add: Action = ({ world, user, body: { feedBackType, content } }) => {
  if (!opinionTypes[feedBackType] || !content) refuse('请选择反馈类型并填写内容')
  world.opinions.push({ storeId: user.storeId, feedBackType, content })
  return ok()
}
