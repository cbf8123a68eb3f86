/** What a store does to one that is bound to it. Each answers whether it was done. */
import { Switch } from 'antd-mobile'
import { kept } from '../../core/keys'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success, yesOrNo } from '../../core/tell'
import { words } from '../../core/values/words'
import { openForm } from '../../ui/forms/formDialog'
import './bindings.css'
import type { BindingKind, BranchRecord, Permission } from './records'

export async function deleteBinding({ branchStoreId, branchStoreName }: BranchRecord, { noun }: BindingKind) {
  if (!(await confirm(words`是否删除${noun}“${branchStoreName}”？`, { ...yesOrNo, destroys: true }))) return false
  const url = `/Api/BranchStore/DeleteBranchStore?branchStoreId=${encodeURIComponent(branchStoreId)}`
  await $http({ url, loading: 'covered', lostMsg })
  success('删除成功')
  return true
}

/** Every switch of the dialog is sent, changed or not. */
export async function showPermissionSet(binding: BranchRecord, permissions: Permission[]) {
  const saved = await openForm({
    title: words`${binding.branchStoreName}权限设置`,
    fields: Object.fromEntries(permissions.map(({ field }) => [field, binding[field] === true])),
    children: (switches, change) =>
      permissions.map(({ field, label }) => (
        <div key={field} className="binding-switch">
          {label}
          <Switch aria-label={label} checked={switches[field]} onChange={isOn => change({ [field]: isOn })} />
        </div>
      )),
    // The server takes this one switch back with a capital letter.
    async submit({ isDistributionProcess: IsDistributionProcess, ...switches }) {
      const ids = { id: binding.id, storeId: kept.storeId.get(), bindingStoreId: binding.branchStoreId }
      const data = { ...ids, ...switches, IsDistributionProcess }
      await $http({ url: '/Api/Member/SetAll', data, lostMsg: '服务器异常，请稍候再试' })
      success('设置成功')
    },
  })
  return saved !== undefined
}
