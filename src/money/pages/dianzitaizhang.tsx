/*
 * Lists the electronic ledgers of one type and lets the user generate, open or delete them. The
 * type is part of the list's query, so choosing another asks the server again, while the time span
 * serves only to generate a ledger. Generating and deleting are both handed `list.reload`, by
 * which the list can be brought up to date. A ledger that is opened is put into
 * `reportKeys.nowTaiZhang`, where the detail page reads it.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { open, replace } from '../../core/navigation/address'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { RowButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DateRange } from '../../ui/choices/DateRange'
import { FieldLabel } from '../../ui/forms/Field'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { reportKeys } from '../reports/keys'
import { deleteLedger, generateLedger, ledgerKinds } from '../reports/ledgers'
import type { ElectronicAccountRecord } from '../reports/records'

/**
 * Object keys are text, so the type is turned into text for the buttons and back into a number for
 * the query.
 */
const kinds = Object.entries(ledgerKinds).map(([value, { label }]) => ({ value, label }))

/**
 * The record must be stored before the page opens, because the detail page shows what is stored
 * and does not load the ledger by the id in the address. It is kept as an array of one, and the
 * other page takes the first entry.
 */
function onOpen(ledger: ElectronicAccountRecord) {
  reportKeys.nowTaiZhang.set([ledger])
  open('dianzitaizhang_xq', { id: ledger.id })
}

export default function Ledgers() {
  // The function form works out the span once, on the first render, so it does not move on with
  // the clock while the page is open.
  const [span, setSpan] = useState(() => monthsBack(now(), 1))
  // The query holds the type alone: a change of `span` neither narrows the rows nor asks for them
  // again.
  const list = useServerList<ElectronicAccountRecord, { type: number }>(
    '/Api/ElectronicAccounts/ElectronicAccountList',
    { type: 1 },
    listMessages,
  )
  // Shared by the table and the cards, so a row is deleted in the same way in both layouts.
  const remove = (ledger: ElectronicAccountRecord) => deleteLedger(ledger, list.reload)

  return (
    <Page
      title="我的电子台账"
      onBack={() => replace('wode')}
      head={
        <div className="query-line">
          <ChoiceButtons
            label="台账类型："
            options={kinds}
            value={String(list.query.type)}
            onChange={type => list.ask({ type: Number(type) })}
          />
          <div className="field">
            <FieldLabel>时间：</FieldLabel>
            <DateRange value={span} onChange={setSpan} />
          </div>
          <Button color="primary" onClick={() => void generateLedger(list.query.type, span, list.reload)}>
            生成电子台账
          </Button>
        </div>
      }
    >
      <PagedList
        list={list}
        idOf={ledger => ledger.id}
        table={{
          onOpen,
          columns: [
            { title: '名称', cell: ledger => ledger.title },
            { title: '创建人', cell: ledger => ledger.createName },
            { title: '创建时间', cell: ledger => ledger.createTimeStr },
            { title: '操作', isFigure: true, cell: ledger => <RowButton text="删除" onClick={() => remove(ledger)} /> },
          ],
        }}
      >
        {ledger => (
          <div className="card ends opens" onClick={() => onOpen(ledger)}>
            <div>
              <b>{ledger.title}</b>
              <div className="soft number">
                创建人：{ledger.createName}　{ledger.createTimeStr}
              </div>
            </div>
            <RowButton text="删除" onClick={() => remove(ledger)} />
          </div>
        )}
      </PagedList>
    </Page>
  )
}
