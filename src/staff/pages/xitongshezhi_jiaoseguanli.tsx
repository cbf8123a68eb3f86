/*
 * Lists the store's roles and, as long as panel holds a form, shows the panel for one role in
 * place of the list. Adding opens it with an empty form, editing first loads the role with its
 * rights. Both share one save, which tells them apart by the id, and both need the tree of modules
 * that is loaded along with the page. Closing the panel brings the list back.
 */
import { useRef, useState } from 'react'
import { MenuButton } from '../../account/MenuButton'
import { MenuTabs } from '../../account/MenuTabs'
import { open, reload, replace } from '../../core/navigation/address'
import { $record, showAnew } from '../../core/servers/server'
import { type Followed, follow } from '../../core/servers/stored'
import { lostMsg, passes, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { FormFrame } from '../../ui/forms/FormPage'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useEscape } from '../../ui/useKeys'
import type { ModuleNode, RoleRecord } from '../records'
import { RoleFields } from '../roles/ModuleTree'
import { byTopModules, type RoleForm, roleForm, roleFormChecks } from '../roles/moduleRights'
import { deleteRole, type GrantedRole, saveRole, storedRole } from '../roles/roleCalls'
import { StaffRow } from '../StaffRow'

/**
 * The empty id marks a role that is yet to be added: it sets the panel's title and the path that
 * saving takes.
 */
const newRole: RoleForm = { id: '', name: '', ticks: [] }

/** The store's roles, and in their place the panel on which one is added or edited. */
export default function Roles() {
  const list = useServerList<RoleRecord>(
    '/Api/Role/SearchRole',
    { name: '' },
    { pageSize: 20, lostMsg, emptyLaterMsg: '暂未查询到更多数据' },
  )
  // Asked for when the page opens, not when a panel does. Should a panel open sooner, it shows
  // MissingRecord and has no save buttons until the tree is there.
  const modules = useAnswer(() => $record<ModuleNode[]>({ url: '/Api/Role/GetStoreModule', lostMsg }))
  const { submit } = useSubmit()
  // Kept here because the search line disappears while a panel is open; in its own state the typed
  // name would be lost by the time the list returns.
  const [search, setSearch] = useState('')
  const [panel, setPanel] = useState<RoleForm>()
  // The role as it was loaded for editing, which its saving goes through. Nothing drawn depends on
  // it, so a ref will do.
  const edited = useRef<Followed<GrantedRole, RoleForm>>(undefined)
  const [added, setAdded] = useState(0)
  // Failures go to showAnew with the list's reload. Success refreshes nothing here, so remove has
  // to reload the list itself.
  const act = (action: () => Promise<void>) => () => submit(() => action().catch(showAnew(list.reload)))
  const close = () => setPanel(undefined)
  // Listens only while a panel is open. It must stand above the early return below, since React
  // needs the same hooks in the same order at each render.
  useEscape(close, panel !== undefined)

  async function edit({ id }: RoleRecord) {
    const stored = storedRole(id)
    // Without its rights no panel opens: saving what is ticked there would take away all others.
    const role = await stored.load()
    // Set before the panel opens, because saving a form that has an id reads it.
    edited.current = follow(stored, role)
    setPanel(roleForm(role))
  }

  async function remove(role: RoleRecord) {
    // A falsy result means that nothing was deleted, so there is neither a message nor a reload.
    if (!(await deleteRole(role))) return
    success('角色删除成功')
    list.reload()
  }

  if (panel) {
    const tree = modules.answer
    const save = async (addsAnother: boolean) => {
      // The tree is needed for sending the ticks, so nothing is saved without it.
      if (!tree || !passes(roleFormChecks, panel)) return
      // The role comes as an argument because an edited one is handed over by edited.current.save
      // and need not be the panel's form as it stands. That is why the checks are run on it once
      // more.
      const send = async (role: RoleForm) => {
        if (!passes(roleFormChecks, role)) return
        await saveRole(role, tree)
        // Reloading the page closes the panel and fetches the list in one go.
        if (!addsAnother) return reload()
        // For another role the form is emptied and the count raised, so the key goes from panel0
        // to panel1 and React builds a new panel in place of the old one. The list is refreshed in
        // the background, ready for when the panel is closed.
        setPanel(newRole)
        setAdded(added + 1)
        list.reload()
      }
      // An edited role goes through what was followed since it was loaded, a new one straight to
      // send.
      await (panel.id ? edited.current?.save(panel, send) : send(panel))
    }
    return (
      <FormFrame
        // A panel of its own for each: the second tap of a double tap would find the next role without a name.
        key={`panel${added}`}
        title={panel.id ? '编辑角色' : '新增角色'}
        onBack={close}
        actions={<TitleButton onClick={close}>关闭</TitleButton>}
        foot={tree && <SaveButtons save={save} />}
      >
        {tree ? (
          <RoleFields
            form={panel}
            tree={tree}
            checkAll={byTopModules}
            change={edited => setPanel({ ...panel, ...edited })}
          />
        ) : (
          <MissingRecord loading={modules} />
        )}
      </FormFrame>
    )
  }

  return (
    <Page
      title="角色管理"
      onBack={() => replace('index')}
      actions={<TitleButton onClick={() => setPanel(newRole)}>新增角色</TitleButton>}
      head={
        <SearchLine
          placeholder="请输入角色名称"
          value={search}
          onChange={setSearch}
          onSearch={name => list.ask({ name })}
        />
      }
      foot={<MenuTabs of="staff" />}
    >
      <PagedList list={list} idOf={role => role.id}>
        {role => (
          <StaffRow
            title={role.name}
            hint={words`操作人 ${role.createName} · 更新 ${role.createTimeStr}`}
            onOpen={() => open('xitongshezhi_jiaoseguanli_xq', { id: role.id })}
            actions={{ 编辑: act(() => edit(role)), 删除: act(() => remove(role)) }}
          />
        )}
      </PagedList>
      <MenuButton />
    </Page>
  )
}
