/** What a store does to one that is bound to it. */
import { kept } from '../../core/keys'
import { $http, $record } from '../../core/servers/server'
import type { Stored } from '../../core/servers/stored'
import { confirm, lostMsg, success, yesOrNo } from '../../core/tell'
import { words } from '../../core/values/words'
import { Switch } from '../../ui/choices/Tick'
import { openRecordForm } from '../../ui/forms/formDialog'
import type { BindingKind, BranchRecord, Permission } from './records'

/** Answers whether it was done. */
export async function deleteBinding({ branchStoreId, branchStoreName }: BranchRecord, { noun }: BindingKind) {
  // Declining answers false before any request is sent, and the caller then leaves its list as it
  // is.
  if (!(await confirm(words`是否删除${noun}“${branchStoreName}”？`, { ...yesOrNo, destroys: true }))) return false
  // Deleting goes by the id of the bound store, whereas the permissions below go by the id of the
  // binding. The two must not be swapped.
  const url = `/Api/BranchStore/DeleteBranchStore?branchStoreId=${encodeURIComponent(branchStoreId)}`
  // If the request rejects, the message and the `true` below are skipped and the error reaches the
  // caller.
  await $http({ url, loading: 'covered', lostMsg })
  success('删除成功')
  return true
}

export const getBinding = (id: string) =>
  $record<BranchRecord>({ url: `/Api/BranchStore/GetBranchStoreEntity?id=${encodeURIComponent(id)}`, lostMsg })

/** Every switch of the dialog is sent, changed or not. */
export async function showPermissionSet({ id }: BranchRecord, permissions: Permission[], reload: () => unknown) {
  // The dialog starts from a freshly loaded binding, not from the row of the list. Only a real
  // `true` turns a switch on: null or a missing field becomes false, and is sent as false on
  // submitting.
  const stored: Stored<BranchRecord, Record<string, boolean>> = {
    load: () => getBinding(id),
    fieldsOf: binding => Object.fromEntries(permissions.map(({ field }) => [field, binding[field] === true])),
  }
  await openRecordForm(stored, binding => ({
    title: words`${binding.branchStoreName}权限设置`,
    reload,
    // Each switch reports just its own field, under the name that `fieldsOf` gave it.
    children: (switches, change) =>
      permissions.map(({ field, label }) => (
        <div key={field} className="ends">
          {label}
          <Switch aria-label={label} checked={switches[field]} onChange={isOn => change({ [field]: isOn })} />
        </div>
      )),
    // The server takes this one switch back with a capital letter.
    async submit({ isDistributionProcess: IsDistributionProcess, ...switches }) {
      const ids = { id, storeId: kept.storeId.get(), bindingStoreId: binding.branchStoreId }
      // The field was taken out of `switches` above, so it goes under one name only: {
      // isDistributionProcess: true } is sent as { IsDistributionProcess: true }.
      const data = { ...ids, ...switches, IsDistributionProcess }
      await $http({ url: '/Api/Member/SetAll', data, lostMsg: '服务器异常，请稍候再试' })
      success('设置成功')
    },
  }))
}
