import { returnToOpener } from '../../core/navigation/address'
import { passes, success } from '../../core/tell'
import { FormPage, useForm } from '../../ui/forms/FormPage'
import { ClerkFields, rolesFor } from '../clerks/ClerkFields'
import { readPageClerk, saveClerk, useRoleChoices } from '../clerks/clerkActions'
import { allChecks, type ClerkForm, clerkForm, editPageChecks } from '../clerks/clerkForm'
import type { ClerkRecord } from '../records'

export default function EditClerk() {
  const form = useForm(() => readPageClerk().then(clerk => ({ clerk, edited: clerkForm(clerk) })))
  const roles = useRoleChoices()

  async function save({ edited }: { clerk: ClerkRecord; edited: ClerkForm }) {
    if (!passes(allChecks(editPageChecks), edited)) return
    await saveClerk(edited)
    success('店员信息修改成功')
    returnToOpener('xitongshezhi_dianyuanguanli')
  }

  return (
    <FormPage title="店员编辑" form={form} save={save}>
      {({ clerk, edited }, change) => (
        <div className="card narrow">
          <ClerkFields
            form={edited}
            roles={rolesFor(clerk, roles)}
            change={more => change({ edited: { ...edited, ...more } })}
          />
        </div>
      )}
    </FormPage>
  )
}
