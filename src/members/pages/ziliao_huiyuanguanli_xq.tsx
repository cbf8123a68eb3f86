import { Image, ImageViewer } from 'antd-mobile'
import { useState } from 'react'
import { useBranchRights } from '../../account/branches'
import { getUrlParam, open, replace } from '../../core/address'
import { host } from '../../core/host'
import { ToMoney } from '../../core/money'
import { regionText } from '../../core/regionFields'
import { AppName } from '../../core/settings'
import { Details } from '../../ui/Details'
import { useForm } from '../../ui/FormPage'
import { ActionButtons, type MemberAction } from '../ActionButtons'
import {
  bindToBranch,
  deleteMember,
  getMember,
  openFarmerBind,
  permits,
  releaseFromBranch,
  setCreditMoney,
  unbindFarmerUser,
  whenDone,
} from '../actions'
import { Heading, MemberDetail, WithLink } from '../detail/MemberDetail'
import { cardPicture } from '../idCard'
import { usePlatformExchange } from '../points/usePlatformExchange'
import type { MemberRecord } from '../records'
import { offersStoreBinding } from '../storeBinding'
import { useMemberTypes } from '../vocabulary'

const toList = () => replace('ziliao_huiyuanguanli')

/** The member of the address, with all that the store can do to him. */
export default function MemberWithActions() {
  const loaded = useForm(() => getMember(getUrlParam('id') ?? ''))
  const may = useBranchRights('members')
  const types = useMemberTypes()
  const openPlatformScoreExchange = usePlatformExchange(loaded.load)
  /** What this page has done about his branch; the record need not tell. */
  const [wasPutInBranch, setPutInBranch] = useState<boolean>()

  function actionsOf(member: MemberRecord): MemberAction[] {
    // On the way back from a binding the address still says what was before.
    const isBound = member.isBind ?? getUrlParam('isBind') === 'true'
    const documents = { name: member.memberName, branchStoreId: getUrlParam('branchStoreId') }
    return [
      { text: '消费记录', run: () => open('xiaoshou_xiaoshoudanjue', { name: member.memberName }) },
      { text: '销售情况', run: () => open('xiaoshou_xiaoshoudanjue', documents) },
      { text: '退货情况', run: () => open('xiaoshou_tuihuodanjue', documents) },
      {
        text: '赊销额度',
        run: () => permits(may, 'credit') && setCreditMoney(member).then(whenDone('设置成功', loaded.load)),
      },
      isBound && { text: `兑换${AppName}积分`, run: () => openPlatformScoreExchange(member) },
      isBound
        ? { text: '解绑农户', run: () => unbindFarmerUser(member).then(whenDone('解绑成功', toList)) }
        : { text: '绑定农户', run: () => openFarmerBind(member) },
      (wasPutInBranch ?? member.branchStoreId)
        ? {
            text: '解除分店绑定',
            run: () => releaseFromBranch(member).then(whenDone('解除分店绑定成功', () => setPutInBranch(false))),
          }
        : { text: '绑定分店', run: () => bindToBranch(member).then(whenDone('绑定成功', () => setPutInBranch(true))) },
      {
        text: '删除',
        isDanger: true,
        run: () => permits(may, 'delete') && deleteMember(member).then(whenDone('删除成功', toList)),
      },
    ]
  }

  return (
    <MemberDetail
      loaded={loaded}
      may={may}
      heading={member => ({ name: member.memberName, tags: [member.memberGradeStr] })}
    >
      {member => (
        <>
          <Details
            lines={[
              ['会员卡号', member.memberNumber],
              Boolean(member.phoneNumber) && ['联系电话', <Phone key="phone" number={member.phoneNumber ?? ''} />],
              ['会员积分', member.accountScore],
              [`${AppName}积分`, member.tobrixScore ?? 0],
              ['赊销额度', `￥${ToMoney(member.creditAmount)}`],
              ['余额', `￥${ToMoney(member.accountAmount)}`],
              ['会员类型', types.find(type => type.code === member.departmentTag)?.name ?? '--'],
              ['地区', regionText(member) || '--'],
              ['详细地址', member.address || '--'],
              offersStoreBinding() && ['绑定店铺', member.bindStoreName],
            ]}
          />
          <div className="card">
            <ActionButtons actions={actionsOf(member)} />
          </div>
          <Heading text="身份信息" />
          <Details
            lines={[
              ['身份证号', member.idCardNo || '--'],
              ['性别', member.sex || '--'],
              ['民族', member.nation || '--'],
              ['出生日期', member.birthday || '--'],
              ['发证地址', member.organ || '--'],
              ['有效开始日期', member.startDate || '--'],
              ['有效结束日期', member.endDate || '--'],
              Boolean(member.idCardUrl) && [
                '身份证照片',
                <CardPicture key="picture" address={cardPicture(member.idCardUrl)} />,
              ],
            ]}
          />
        </>
      )}
    </MemberDetail>
  )
}

const Phone = ({ number }: { number: string }) =>
  host()?.phoneCall ? (
    <WithLink text="拨打" onClick={() => host()?.phoneCall?.(number)}>
      {number}
    </WithLink>
  ) : (
    number
  )

function CardPicture({ address }: { address: string }) {
  const [isLarge, setLarge] = useState(false)
  return (
    <>
      <Image src={address} alt="身份证照片" width={128} height={80} fit="cover" onClick={() => setLarge(true)} />
      <ImageViewer image={address} visible={isLarge} onClose={() => setLarge(false)} />
    </>
  )
}
