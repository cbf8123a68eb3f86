/** What the pages of the bank cards ask of the server. */
import { forgetPagesOf } from '../../core/navigation/address'
import { $http, $record } from '../../core/servers/server'
import { confirm, lostMsg, yesOrNo } from '../../core/tell'
import type { BankCardRecord } from '../records'
import { cardTitle } from './card'

const pathOf = (action: string, id?: string | null) => `/Api/SWBankCard/${action}?id=${encodeURIComponent(id ?? '')}`

export const getCard = (id: string | null) =>
  $record<BankCardRecord>({ url: pathOf('GetDetail', id), lostMsg: '数据获取失败，请稍后重试' })

/** Asks first, and answers whether it was done. `settled` also follows a lost answer, after which it may be done too. */
export async function changeCard(
  card: BankCardRecord,
  action: 'Delete' | 'SetIsDefault',
  title: string,
  question: string,
  settled?: () => void,
) {
  if (!(await confirm(`${question}（${cardTitle(card)}）`, { title, ...yesOrNo, destroys: action === 'Delete' })))
    return false
  await $http({ url: pathOf(action, card.id), loading: 'covered', lostMsg }).finally(settled)
  if (action === 'Delete') forgetPagesOf(card.id ?? '')
  return true
}
