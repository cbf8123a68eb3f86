/*
 * Lists the distributors of this store through the shared `BindingList` and offers deletion as the
 * one action on each.
 */
import { SmsSendType } from '../../core/servers/smsCode'
import { pickAction } from '../../ui/choices/pickAction'
import { deleteBinding } from '../bindings/actions'
import { BindingList } from '../bindings/BindingList'
import { type BindingKind, type BranchRecord, deliveryProcess } from '../bindings/records'

const distributors: BindingKind = {
  noun: '分销商',
  isChainStore: false,
  sendType: SmsSendType.bindPartner,
  permissions: [deliveryProcess],
}

/**
 * A falsy choice ends here, before `deleteBinding` is called.
 */
const openDistributorMenu = async (binding: BranchRecord) =>
  (await pickAction(binding.branchStoreName, ['删除'])) && deleteBinding(binding, distributors)

export default () => <BindingList kind={distributors} onOpen={openDistributorMenu} />
