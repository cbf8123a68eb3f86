/*
 * Edits one clerk on a page of its own. The record is read by readPageClerk and turned into fields
 * by clerkForm, which leaves the password empty, and an empty password passes the checks and keeps
 * the old one. The roles offered come from the loaded choices and the record together.
 */
import { backTo } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { FormPage } from '../../ui/forms/FormPage'
import { useFields } from '../../ui/forms/useFields'
import { ClerkFields, rolesFor } from '../clerks/ClerkFields'
import { readPageClerk, saveClerk, useRoleChoices } from '../clerks/clerkActions'
import { allChecks, type ClerkForm, clerkForm, editPageChecks } from '../clerks/clerkForm'

export default function EditClerk() {
  const form = useFields({ load: readPageClerk, fieldsOf: clerkForm })
  const roles = useRoleChoices()

  // If saving fails, the error leaves here before the message and the move, so the page stays with
  // what was typed. Success leads to the list and not to the clerk's detail page, from which this
  // one is opened.
  async function save(clerk: ClerkForm) {
    await saveClerk(clerk)
    success('店员信息修改成功')
    backTo('xitongshezhi_dianyuanguanli')
  }

  return (
    <FormPage title="店员编辑" form={form} checks={allChecks(editPageChecks)} save={save}>
      {(fields, change) => (
        <div className="card narrow">
          <ClerkFields form={fields} roles={rolesFor(form.record!, roles)} change={change} />
        </div>
      )}
    </FormPage>
  )
}
