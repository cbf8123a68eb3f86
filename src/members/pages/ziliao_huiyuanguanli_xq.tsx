import { useState } from 'react'
import { useMemberRights } from '../../account/branches'
import { getUrlParam, replace } from '../../core/navigation/address'
import { AppName } from '../../core/settings'
import type { Action } from '../../ui/choices/ActionButtons'
import { useAnswer } from '../../ui/useAnswer'
import {
  bindToBranch,
  deleteMember,
  finishing,
  getMember,
  openFarmerBind,
  openReturns,
  openSales,
  permits,
  releaseFromBranch,
  setCreditMoney,
  unbindFarmerUser,
} from '../actions'
import { fromSale } from '../detail/kinds'
import { MemberDetail } from '../detail/MemberDetail'
import { usePlatformExchange } from '../points/usePlatformExchange'
import type { MemberRecord } from '../records'
import { useMemberTypes } from '../vocabulary'

const toList = () => replace('ziliao_huiyuanguanli')

/** The member of the address, with all that the store can do to him. */
export default function MemberWithActions() {
  const loaded = useAnswer(() => getMember(getUrlParam('id') ?? ''))
  const may = useMemberRights()
  const types = useMemberTypes()
  const openPlatformScoreExchange = usePlatformExchange(loaded.load)
  const finish = finishing(loaded.load)
  /** What this page has done about his branch; the record need not tell. */
  const [wasPutInBranch, setPutInBranch] = useState<boolean>()

  function actionsOf(member: MemberRecord): Action[] {
    // On the way back from a binding the address still says what was before.
    const isBound = member.isBind ?? getUrlParam('isBind') === 'true'
    const inBranch = { ...member, branchStoreId: getUrlParam('branchStoreId') ?? member.branchStoreId }
    return [
      { text: '消费记录', run: () => openSales(inBranch) },
      { text: '销售情况', run: () => openSales(inBranch) },
      { text: '退货情况', run: () => openReturns(inBranch) },
      { text: '赊销额度', run: () => permits(may, 'credit') && setCreditMoney(loaded.load, member) },
      ...(isBound
        ? [
            { text: `兑换${AppName}积分`, run: () => openPlatformScoreExchange(member) },
            { text: '解绑农户', run: () => finish(unbindFarmerUser(member), '解绑成功', toList) },
          ]
        : [{ text: '绑定农户', run: () => openFarmerBind(member) }]),
      (wasPutInBranch ?? member.branchStoreId)
        ? {
            text: '解除分店绑定',
            run: () => finish(releaseFromBranch(member), '解除分店绑定成功', () => setPutInBranch(false)),
          }
        : { text: '绑定分店', run: () => finish(bindToBranch(member), '绑定成功', () => setPutInBranch(true)) },
      { text: '删除', run: () => permits(may, 'delete') && finish(deleteMember(member), '删除成功', toList) },
    ]
  }

  const member = loaded.answer
  const hasType = typeof member?.departmentTag === 'number' && types.length > 0
  return (
    <MemberDetail
      kind={fromSale}
      {...{ member, loaded, may }}
      typeName={hasType ? (types.find(type => type.code === member.departmentTag)?.name ?? '--') : undefined}
      actions={member && actionsOf(member)}
    />
  )
}
