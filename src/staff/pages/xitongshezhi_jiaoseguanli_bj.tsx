/*
 * Edits or deletes the stored role whose id is in the address. The form loads the role with its
 * module tree, and each edit comes back through `change` as a partial update. Saving and deleting
 * both run through the same `submit`, and each leaves for another page only after its call has
 * succeeded.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { complaint } from '../../core/input/checks'
import { getUrlParam, replace } from '../../core/navigation/address'
import { alert, passes } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { FormFrame } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { useSubmit } from '../../ui/submit'
import { RoleFields } from '../roles/ModuleTree'
import { byEveryTick, type RoleForm, roleFormChecks } from '../roles/moduleRights'
import { deleteRole, saveRole, storedRole } from '../roles/roleCalls'

export default function EditRole() {
  const id = getUrlParam('id') ?? ''
  const form = useForm(storedRole(id))
  const { fields, record } = form
  const { submit } = useSubmit()
  // Until a tick was changed, the button itself says what is missing.
  const [wasTicked, setTicked] = useState(false)

  // An empty tick list is still truthy, so clearing the last tick counts as a change, while typing
  // a name does not.
  function change(edited: Partial<RoleForm>) {
    if (edited.ticks) setTicked(true)
    form.change(edited)
  }

  async function save() {
    if (!fields || !passes(roleFormChecks, fields, alert)) return
    // The callback gets its role and tree from `form.save`, not from this render, so the checks
    // run again on what is really sent.
    await form.save(async (role, { tree }) => {
      if (!passes(roleFormChecks, role, alert)) return
      await saveRole(role, tree)
      replace('xitongshezhi_jiaoseguanli_xq', { id })
    })
  }

  async function remove() {
    // `deleteRole` asks the user itself; a refusal gives false and leaves the page and its input
    // as they are.
    if (!(await deleteRole({ id, name: record?.role.name }))) return
    await alert('角色删除成功！', '')
    replace('xitongshezhi_jiaoseguanli')
  }

  return (
    <FormFrame
      title="编辑角色"
      foot={
        fields && (
          <div className="page-buttons">
            <Button {...destructive} onClick={() => submit(remove)}>
              删除
            </Button>
            <Button
              color="primary"
              disabled={wasTicked && !!complaint(roleFormChecks, fields)}
              onClick={() => submit(save)}
            >
              保存
            </Button>
          </div>
        )
      }
    >
      {fields && record ? (
        <RoleFields form={fields} tree={record.tree} checkAll={byEveryTick} change={change} />
      ) : (
        <MissingRecord loading={form} />
      )}
    </FormFrame>
  )
}
