import { useEffect, useState } from 'react'
import { useMemberRights } from '../../account/branches'
import { getUrlParam } from '../../core/navigation/address'
import { $http, $record } from '../../core/servers/server'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { aboutMember, getMember } from '../actions'
import { fromList } from '../detail/kinds'
import { Heading, MemberDetail } from '../detail/MemberDetail'
import { memberKeys } from '../keys'
import type { MemberCropRecord, MemberOrderStatistics, MemberRecord } from '../records'

/** This page's own names of the member types; the server's list may call them otherwise. */
const typeNames: Record<number, string> = { 1: '拾荒者', 2: '环卫工人', 3: '环保公司', 4: '第三方公司', 5: '其他' }

/** The member whose row was tapped in a list. */
export default function ListedMemberPage() {
  const [row] = useState(memberKeys.currentMember.get)
  const id = getUrlParam('id')
  if (id && id !== row?.id) return <UnlistedMember id={id} />
  if (row) return <ListedMember row={row} />
  return (
    <Page title="会员详情">
      <EmptyPicture />
    </Page>
  )
}

/** Another member was looked at since this page was opened, and his row has taken the key. */
function UnlistedMember({ id }: { id: string }) {
  const loaded = useAnswer(() => getMember(id))
  if (loaded.answer) return <ListedMember row={loaded.answer} />
  return (
    <Page title="会员详情">
      <MissingRecord loading={loaded} />
    </Page>
  )
}

function ListedMember({ row }: { row: MemberRecord }) {
  const about = (action: string) => ({ url: aboutMember(`/Api/Member/${action}`, row.id) })
  const loaded = useAnswer(() => $record<MemberRecord>({ ...about('GetMemberById'), lostMsg: '系统错误' }))
  const may = useMemberRights()
  const [statistics, setStatistics] = useState<MemberOrderStatistics | null>()
  const [crops, setCrops] = useState<MemberCropRecord[] | null>()
  useEffect(() => {
    $http<MemberOrderStatistics>(about('GetMemberOrderStatistics')).then(({ data }) => setStatistics(data))
    $http<MemberCropRecord[]>(about('GetMemberCropInfoById')).then(({ data }) => setCrops(data))
  }, [])

  // These stand at once, and stay as the list delivered them.
  const { id, memberName, memberGradeStr, memberNumber, phoneNumber, address, createTimeStr, branchStoreId } = row
  const listed = { id, memberName, memberGradeStr, memberNumber, phoneNumber, address, createTimeStr, branchStoreId }
  const member = { ...statistics, ...loaded.answer, ...listed }

  return (
    <MemberDetail
      kind={fromList}
      {...{ member, loaded, may }}
      typeName={typeNames[Number(member.departmentTag)] ?? '普通农户'}
    >
      <Heading>作物详情</Heading>
      {crops?.length === 0 && <p className="soft list-count">暂无作物</p>}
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
    </MemberDetail>
  )
}
