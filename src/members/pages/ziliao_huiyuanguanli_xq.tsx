import { useState } from 'react'
import { useMemberRights } from '../../account/branches'
import { getUrlParam, replace } from '../../core/navigation/address'
import { AppName } from '../../core/settings'
import type { Action } from '../../ui/choices/ActionButtons'
import { useAnswer } from '../../ui/useAnswer'
import {
  bindToBranch,
  deleteMember,
  getMember,
  openFarmerBind,
  openReturns,
  openSales,
  permits,
  releaseFromBranch,
  setCreditMoney,
  unbindFarmerUser,
  whenDone,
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
      {
        text: '赊销额度',
        run: () => permits(may, 'credit') && setCreditMoney(member).then(whenDone('设置成功', loaded.load)),
      },
      ...(isBound
        ? [
            { text: `兑换${AppName}积分`, run: () => openPlatformScoreExchange(member) },
            { text: '解绑农户', run: () => unbindFarmerUser(member).then(whenDone('解绑成功', toList)) },
          ]
        : [{ text: '绑定农户', run: () => openFarmerBind(member) }]),
      (wasPutInBranch ?? member.branchStoreId)
        ? {
            text: '解除分店绑定',
            run: () => releaseFromBranch(member).then(whenDone('解除分店绑定成功', () => setPutInBranch(false))),
          }
        : { text: '绑定分店', run: () => bindToBranch(member).then(whenDone('绑定成功', () => setPutInBranch(true))) },
      { text: '删除', run: () => permits(may, 'delete') && deleteMember(member).then(whenDone('删除成功', toList)) },
    ]
  }

  const member = loaded.answer
  return (
    <MemberDetail
      kind={fromSale}
      {...{ member, loaded, may }}
      typeName={types.find(type => type.code === member?.departmentTag)?.name}
      actions={member && actionsOf(member)}
    />
  )
}
