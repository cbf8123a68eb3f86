import { Button, SwipeAction } from 'antd-mobile'
import { useState } from 'react'
import { open, replace } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { words } from '../../core/values/words'
import { RowButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DateRange } from '../../ui/choices/DateRange'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine } from '../MoneyLines'
import { reportKeys } from '../reports/keys'
import { deleteLedger, generateLedger, ledgerKinds } from '../reports/ledgers'
import type { ElectronicAccountRecord } from '../reports/records'
import './dianzitaizhang.css'

const kinds = Object.entries(ledgerKinds).map(([value, { label }]) => ({ value, label }))

function onOpen(ledger: ElectronicAccountRecord) {
  reportKeys.nowTaiZhang.set([ledger])
  open('dianzitaizhang_xq', { id: ledger.id })
}

export default function Ledgers() {
  const [span, setSpan] = useState(() => monthsBack(now(), 1))
  const list = useServerList<ElectronicAccountRecord, { type: number }>(
    '/Api/ElectronicAccounts/ElectronicAccountList',
    { type: 1 },
    { lostMsg, emptyLaterMsg: '未查询到更多数据' },
  )
  const remove = (ledger: ElectronicAccountRecord) => deleteLedger(ledger, list.reload)

  return (
    <Page
      title="我的电子台账"
      onBack={() => replace('wode')}
      head={
        <div className="ledger-head">
          <span className="soft">台账类型：</span>
          <ChoiceButtons
            options={kinds}
            value={String(list.query.type)}
            onChange={type => list.ask({ type: Number(type) })}
          />
          <span className="soft">时间：</span>
          <DateRange value={span} onChange={setSpan} />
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
          <SwipeAction
            style={{ '--background': 'transparent' }}
            rightActions={[{ key: 'delete', text: '删除', color: 'danger' }]}
            onAction={() => void remove(ledger)}
          >
            <MoneyLine
              name={ledger.title}
              figure={null}
              onOpen={() => onOpen(ledger)}
              note={words`创建人：${ledger.createName}　${ledger.createTimeStr}`}
            />
          </SwipeAction>
        )}
      </PagedList>
    </Page>
  )
}
