/*
 * Shows the store's notifications in tabs, one for each entry of inboxes. That table supplies the
 * addresses, request body, drawing and opening of a tab, so this page holds only what they have in
 * common: loading, deleting and clearing. The chosen tab is part of the list's query, and changing
 * it therefore asks for the other list.
 */
import { Button } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, success, toast } from '../../core/tell'
import { RowButton, TitleButton } from '../../ui/buttons'
import { Tabs } from '../../ui/choices/Tabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { MESSAGES_LOST } from '../failures'
import { type InboxRow, inboxes } from '../letters/inboxes'

/**
 * The tab must be a key of inboxes, since it is looked up there without a fallback.
 */
const first = { tab: 'conversations' }

export default function Inboxes() {
  const list = useServerList<InboxRow, typeof first>(({ tab }) => inboxes[tab].listUrl, first, {
    body: ({ tab }) => inboxes[tab].body(),
    pageSize: 'all',
    lostMsg: MESSAGES_LOST,
  })
  // Taken from the list's own query and not from separate state, so deleting uses the address that
  // belongs to the tab asked for.
  const inbox = inboxes[list.query.tab]
  const { submit } = useSubmit()

  // Serves one row and the whole list alike. The list is loaded again even if the request fails,
  // and the failure still reaches the caller, so clear() then reports no success.
  async function drop(rows: InboxRow[]) {
    const ids = rows.map(({ id }) => id)
    const request = { url: inbox.deleteUrl, data: ids, lostMsg: '用户信息获取失败，请稍后重试' }
    await $http({ ...request, loading: 'covered' }).finally(list.reload)
  }

  // Names the sender or title in the question through the inbox, as rows differ between tabs.
  async function remove(row: InboxRow) {
    const question = (
      <>
        您确定删除此消息吗？<div className="soft">{inbox.nameOf(row)}</div>
      </>
    )
    if (await confirm(question, { destroys: true })) await drop([row])
  }

  async function clear() {
    if (!(await confirm('您确定清空当前消息列表吗？', { destroys: true }))) return
    // Read after the question is answered, so rows that arrived while it was open are included. An
    // empty list gets a toast and no request.
    const { rows } = list.state()
    if (rows.length === 0) return toast('还没有消息哦~')
    await drop(rows)
    success('清除成功')
  }

  return (
    <Page
      title="我的通知"
      actions={<TitleButton onClick={() => submit(clear)}>清空</TitleButton>}
      head={
        <Tabs
          tabs={Object.entries(inboxes).map(([tab, { title }]) => ({ value: tab, label: title }))}
          value={list.query.tab}
          onChange={tab => list.ask({ tab })}
        />
      }
      foot={
        inbox === inboxes.conversations && (
          <div className="page-buttons">
            <Button color="primary" onClick={() => open('xiaoxi_xx_lxr')}>
              新消息
            </Button>
          </div>
        )
      }
    >
      <PagedList list={list} idOf={row => row.id}>
        {row => (
          <div className="card ends opens" onClick={() => inbox.open(row)}>
            <div>{inbox.draw(row)}</div>
            <RowButton text="删除" onClick={() => remove(row)} />
          </div>
        )}
      </PagedList>
    </Page>
  )
}
