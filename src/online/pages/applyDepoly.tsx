/*
 * Lets a branch pick goods to hand over and the branch of its chain that receives them. The
 * choices take two requests, first for the head and then for the stores bound to it, and a tap on
 * the bar waits for them. The chosen branch lives in this component until the picker asks whether
 * it may go on; then it is put under the key that the order screen reads.
 */
import { useState } from 'react'
import { hiddenPrice } from '../../account/branches'
import { ChoiceBar } from '../../cart/WarehouseBar'
import { openOrReturn } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { ReturnPicker } from '../../documents/purchaseReturns/ReturnPicker'
import { pickOption } from '../../ui/choices/pickOption'
import { useNeeded } from '../../ui/useNeeded'
import { onlineKeys } from '../keys'
import { outgoingPicker } from '../outgoing/profiles'
import type { ChainBranchRecord } from '../outgoing/request'
import type { BoundSupplier } from '../records'

const profile = outgoingPicker('调货价')

const quietly = { showMsg: false, keepsToken: true }

/** A branch knows its head as one of its suppliers, and the head knows the branches. */
async function getOtherBranches() {
  const suppliers = await $list<BoundSupplier>({ url: '/Api/OrderOnline/GetAllBindSupplier', ...quietly })
  const head = suppliers.find(supplier => supplier.isMainChainStore)
  // A store without a head among its suppliers has no branches to offer, which is an empty list
  // and not a failure.
  if (!head) return []
  const url = `/Api/OrderOnline/GetBindMemberByMainStoreId?mainStoreId=${encodeURIComponent(head.bindUserId)}`
  return (await $list<ChainBranchRecord>({ url, ...quietly })).filter(store => store.isBrachStore)
}

/** The goods that a branch passes to another branch of its chain. */
export default function TransferPicker() {
  const branches = useNeeded(getOtherBranches, '未能获取连锁店')
  const [branch, setBranch] = useState(onlineKeys.chooseBranch.get)

  async function chooseBranch() {
    const chosen = await pickOption('请选择连锁店', await branches.known(), store => store.bindStoreName ?? '')
    // Leaving the list without a choice keeps the branch chosen before.
    if (chosen) setBranch(chosen)
  }

  function hasBranch() {
    // Stored before the picker moves on, because the order screen reads this key only once, when
    // it opens.
    if (branch) onlineKeys.chooseBranch.set(branch)
    else toast('请选择接收连锁店')
    return branch !== undefined
  }

  return (
    <ReturnPicker
      title="连锁-申请调货"
      profile={profile}
      head={<ChoiceBar label="调货至：" text={branch?.bindStoreName ?? '请选择连锁店'} onClick={chooseBranch} />}
      mayGoOn={hasBranch}
      onNext={showsCost => openOrReturn('onlineDepolyOrder', { depoly: true, hiddenPrice: hiddenPrice(showsCost) })}
    />
  )
}
