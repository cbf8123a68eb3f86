/*
 * Lists the store's clerks, searched by name, with each one's role and four actions. The role
 * choices are loaded once for the page and handed to the actions that need them, editing and
 * assigning a role. All four actions run through act, which refreshes the list after those that
 * took effect, while a tap on the row itself opens the clerk's own page by id.
 */
import { Tag } from 'antd-mobile'
import { MenuTabs } from '../../account/MenuTabs'
import { open, replace } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { assignRole, deleteClerk, editClerk, resetClerk, useRoleChoices } from '../clerks/clerkActions'
import type { ClerkRecord } from '../records'
import { StaffRow } from '../StaffRow'

export default function Clerks() {
  // Begins with an empty name, and the search line later asks again with the name typed.
  const list = useServerList<ClerkRecord>('/Api/Clerk/SearchClerk', { name: '' }, { lostMsg })
  const roles = useRoleChoices()
  const { submit } = useSubmit()
  // Makes a tap handler that runs the action under submit. A truthy result reloads the list, a
  // falsy one leaves it as it is. A failure goes to showAnew together with the reload, and what
  // that gives back is judged like the action's own result. The reload is started but not awaited,
  // so submit is done before the fresh list has come.
  const act = (action: () => Promise<unknown>) => () =>
    submit(async () => (await action().catch(showAnew(list.reload))) && void list.reload())

  return (
    <Page
      title="店员管理"
      actions={
        <>
          <TitleButton onClick={() => open('xitongshezhi_dianyuanguanli_add')}>新增店员</TitleButton>
          <TitleButton onClick={() => replace('index')}>关闭</TitleButton>
        </>
      }
      head={<SearchLine placeholder="请输入店员姓名" onSearch={name => list.ask({ name })} />}
      foot={<MenuTabs of="staff" />}
    >
      <PagedList list={list} idOf={clerk => clerk.id}>
        {clerk => (
          <StaffRow
            title={
              <>
                {clerk.userName}{' '}
                {clerk.roleName && (
                  <Tag fill="outline" color="primary">
                    {clerk.roleName}
                  </Tag>
                )}
              </>
            }
            hint={words`账号 ${clerk.loginName} · 电话 ${clerk.phone}`}
            onOpen={() => open('xitongshezhi_dianyuanguanli_xq', { id: clerk.id })}
            actions={{
              编辑: act(() => editClerk(clerk, roles, list.reload)),
              权限分配: act(() => assignRole(clerk, roles, list.reload)),
              初始化: act(() => resetClerk(clerk, '初始化成功')),
              删除: act(() => deleteClerk(clerk)),
            }}
          />
        )}
      </PagedList>
    </Page>
  )
}
