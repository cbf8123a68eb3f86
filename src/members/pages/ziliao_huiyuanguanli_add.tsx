import { useEffect } from 'react'
import { useMemberRights } from '../../account/branches'
import { back, open, placeInHistory, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { isProjectVk } from '../../core/settings'
import { useForm } from '../../ui/forms/FormPage'
import { useKept } from '../../ui/forms/keptForm'
import { addMember } from '../form/addMember'
import { MemberForm } from '../form/MemberForm'
import { newMember } from '../form/memberFields'
import { useCardReader } from '../form/useCardReader'
import { memberDrafts } from '../keys'
import { fetchLost } from '../vocabulary'

export default function AddMember() {
  const may = useMemberRights()
  const form = useKept(useForm(newMember(memberDrafts.addMember('').get())))
  const readCard = useCardReader(form.change)

  useEffect(() => {
    if (form.fields?.memberNumber) return
    $http<string>({ url: '/Api/Member/CreateNumber', lostMsg: fetchLost }).then(({ data }) => {
      // The clerk may have typed one meanwhile.
      if (!form.newest()?.memberNumber) form.change({ memberNumber: String(data ?? '') })
    })
  }, [])

  return (
    <MemberForm
      title="新增会员"
      form={form}
      may={may}
      send={addMember}
      savedText="新增会员成功"
      firstGrade="1"
      pointsLabel="初始积分"
      readCard={readCard}
      menu={[
        { text: '从注册店铺导入', onClick: () => open('addMember', { from: 'tjsp', place: placeInHistory() }) },
        ...(isProjectVk ? [] : [{ text: '从通讯录导入', onClick: () => open('memberImportAddressBook') }]),
      ]}
      saves={[
        { text: '保存并新增', goOn: reload },
        { text: '保存', goOn: () => back() },
      ]}
    />
  )
}
