import { useEffect, useState } from 'react'
import { useBranchRights } from '../../account/branches'
import { open } from '../../core/address'
import { type Amount, toThousands } from '../../core/money'
import { regionText } from '../../core/regionFields'
import { $http, $record } from '../../core/server'
import { words } from '../../core/words'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { useForm } from '../../ui/FormPage'
import { Page } from '../../ui/Page'
import { aboutMember } from '../actions'
import { Heading, MemberDetail, WithLink } from '../detail/MemberDetail'
import { memberKeys } from '../keys'
import type { MemberCropRecord, MemberOrderStatistics, MemberRecord } from '../records'

/** This page's own names of the member types; the server's list may call them otherwise. */
const typeNames: Record<number, string> = { 1: '拾荒者', 2: '环卫工人', 3: '环保公司', 4: '第三方公司', 5: '其他' }

const yuan = (amount: Amount) => `￥${toThousands(amount)}`

/** The member whose row was tapped in a list. */
export default function ListedMemberPage() {
  const [row] = useState(memberKeys.currentMember.get)
  if (row) return <ListedMember row={row} />
  return (
    <Page title="会员详情">
      <EmptyPicture />
    </Page>
  )
}

function ListedMember({ row }: { row: MemberRecord }) {
  const about = (action: string) => ({ url: aboutMember(`/Api/Member/${action}`, row.id) })
  const loaded = useForm(() => $record<MemberRecord>({ ...about('GetMemberById'), lostMsg: '系统错误' }))
  const may = useBranchRights('members')
  const [statistics, setStatistics] = useState<MemberOrderStatistics | null>()
  const [crops, setCrops] = useState<MemberCropRecord[] | null>()
  const [showsCard, setShowsCard] = useState(false)
  useEffect(() => {
    $http<MemberOrderStatistics>(about('GetMemberOrderStatistics')).then(({ data }) => setStatistics(data))
    $http<MemberCropRecord[]>(about('GetMemberCropInfoById')).then(({ data }) => setCrops(data))
  }, [])

  const openDocuments = (page: string, { id, memberName }: MemberRecord) =>
    open(page, { name: memberName, branchStoreId: row.branchStoreId, pageType: 'member', storeMemberId: id })

  return (
    <MemberDetail
      loaded={loaded}
      may={may}
      heading={({ sex, departmentTag }) => ({
        name: row.memberName,
        tags: [sex && (sex === '男' ? '♂' : '♀'), row.memberGradeStr, typeNames[Number(departmentTag)] ?? '普通农户'],
      })}
    >
      {member => (
        <>
          <Details
            lines={[
              ['会员卡号：', row.memberNumber],
              ['联系方式：', row.phoneNumber],
              ['地区：', regionText(member, '/')],
              ['详细地址：', row.address],
            ]}
          />
          <Heading text="身份信息">
            <WithLink text={showsCard ? '收起' : '展开'} onClick={() => setShowsCard(!showsCard)} />
          </Heading>
          {showsCard && (
            <Details
              lines={[
                ['民族：', member.nation],
                ['出生日期：', member.birthdayStr],
                ['身份证号：', member.idCardNo],
                ['发证地址：', member.organ],
                ['证书有效期：', words`${member.startDateStr} ~ ${member.endDateStr}`],
                ['录入时间：', row.createTimeStr],
                ['最后一次消费时间：', statistics?.saleTime],
              ]}
            />
          )}
          <Heading text="统计信息" />
          <Details
            lines={[
              [
                '订单记录：',
                <WithLink
                  key="sales"
                  text="查看订单记录"
                  onClick={() => openDocuments('xiaoshou_xiaoshoudanjue', member)}
                >
                  {statistics?.saleNum}
                </WithLink>,
              ],
              [
                '退货记录：',
                <WithLink
                  key="returns"
                  text="查看退货记录"
                  onClick={() => openDocuments('xiaoshou_tuihuodanju', member)}
                >
                  {statistics?.saleReturnNum}
                </WithLink>,
              ],
              ['消费金额：', statistics && yuan(statistics.saleMoney)],
              ['赊账余额：', yuan(member.haveCreditAmount)],
              ['赊账额度：', yuan(member.creditAmount)],
              [
                '可用积分：',
                <WithLink key="points" text="查看兑换记录" onClick={() => open('pointsRecord', { memberId: row.id })}>
                  {member.accountScore}
                </WithLink>,
              ],
            ]}
          />
          <Heading text="作物详情" />
          {crops?.map(crop => (
            <Details
              key={crop.id}
              lines={[
                ['作物：', <b key="name">{crop.cropName}</b>],
                ['种植面积：', words`${crop.plantingArea_Mu}亩`],
                ['种植面积金额：', words`${crop.plantingArea_Money}元`],
                ['种植面积已用金额：', words`${crop.plantingArea_UseMoney}元`],
              ]}
            />
          ))}
        </>
      )}
    </MemberDetail>
  )
}
