/** Electronic ledgers: what their list and their detail both say and do. */
import { create } from '../../core/servers/book'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import type { DateSpan } from '../../core/values/periods'
import { openForm } from '../../ui/forms/formDialog'
import type { ElectronicAccountRecord } from './records'

/** By their `type`. */
export const ledgerKinds: Record<string, { label: string; name: string; add: string }> = {
  1: { label: '进货', name: '进货电子台账', add: 'PurchaseElectronicAccountsAdd' },
  2: { label: '销售', name: '销货电子台账', add: 'SalesElectronicAccountsAdd' },
}

/**
 * Asks first; the question stays open until the server has done it. False when it was given up. `onAnswer` shows how the
 * ledgers stand, also after a refusal: somebody else may have been quicker.
 */
async function confirmed(
  question: string,
  title: ElectronicAccountRecord['title'],
  submit: (close: () => void) => Promise<unknown>,
  doneMsg: string,
  onAnswer?: () => unknown,
) {
  const done = await openForm({
    title: '提示',
    fields: {},
    children: () => (
      <p>
        您确定{question} <b>{title}</b> 吗？
      </p>
    ),
    submit: (_fields, _change, close) => submit(close).finally(() => void onAnswer?.()),
  })
  if (done) success(doneMsg)
  return done !== undefined
}

export function generateLedger(type: number, { from: startTime, to: endTime }: DateSpan, onAnswer: () => unknown) {
  const { name, add } = ledgerKinds[type]
  const filename = `${startTime}至${endTime}${name}`
  const url = `/Api/ElectronicAccounts/${add}`
  const data = { startTime, endTime, filename }
  const submit = (finish: () => void) => create({ name: filename, url, data, row: filename, isLong: true, finish })
  return confirmed('新增', filename, submit, '新增电子台账成功', onAnswer)
}

export function deleteLedger({ id, title }: ElectronicAccountRecord, onAnswer?: () => unknown) {
  const url = `/Api/ElectronicAccounts/Delete?id=${encodeURIComponent(id)}`
  return confirmed('删除', title, () => $http({ url, lostMsg }), '删除成功', onAnswer)
}
