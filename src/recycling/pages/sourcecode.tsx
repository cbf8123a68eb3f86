/*
 * Lists a point's registered trace codes by code and days, marks whether each is bound to a
 * delivery note, and deletes them one at a time. `first` is both the list's opening query and what
 * the list's head is given.
 */
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success, yesOrNo } from '../../core/tell'
import { words } from '../../core/values/words'
import { RowButton, TitleButton } from '../../ui/buttons'
import { thisMonth } from '../../ui/lists/DateQuery'
import { ListHead } from '../../ui/lists/ListHead'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { TraceCodeRecord } from '../trace/records'

/** The trace codes that a point has registered. */
export default function RegisteredCodes() {
  const first = { codeNo: '', ...thisMonth() }
  const list = useServerList<TraceCodeRecord, typeof first>('/Api/SWTraceCodeOrder/GetList', first, listMessages)

  async function remove({ id, codeNo }: TraceCodeRecord) {
    if (!(await confirm(words`确认删除？（${codeNo}）`, { title: '删除', ...yesOrNo, destroys: true }))) return
    // The server takes a list of ids, here with the one code that was confirmed.
    const request = { url: '/Api/SWTraceCodeOrder/Delete', data: { ids: [id] } }
    // After a lost answer too: the code may be gone.
    await $http({ ...request, loading: 'covered', lostMsg }).finally(() => void list.reload())
    // Reached only when the request did not throw, as `finally` passes a failure on. The reload is
    // not waited for, because `void` gives `finally` no promise, so this message may come before
    // the new rows.
    success('删除成功')
  }

  return (
    <Page
      title="溯源码登记"
      actions={<TitleButton onClick={() => open('sourcecode_add')}>新增</TitleButton>}
      head={<ListHead {...{ list, first }} field="codeNo" placeholder="请输入要查询的溯源码" unit="个" />}
    >
      <PagedList list={list} idOf={code => code.id}>
        {code => (
          <div className="card ends">
            <div>
              <div className="ends">
                <b className="number">{code.codeNo}</b>
                <span className="soft">{code.orderId ? '已绑定交货单' : '未绑定'}</span>
              </div>
              <div className="soft number">{code.createTime}</div>
            </div>
            <RowButton text="删除" onClick={() => remove(code)} />
          </div>
        )}
      </PagedList>
    </Page>
  )
}
