import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { useMemberRights } from '../../account/branches'
import { back, open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { isProjectVk } from '../../core/settings'
import { passes } from '../../core/tell'
import { textFields } from '../../ui/forms/Field'
import { beginNext, useForm } from '../../ui/forms/useForm'
import { Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { addMember } from '../form/addMember'
import { MemberForm } from '../form/MemberForm'
import { newMember, tourChecks } from '../form/memberFields'
import { useCardReader } from '../form/useCardReader'
import { memberDrafts } from '../keys'
import { fetchLost } from '../vocabulary'

export default () => (uiKeys.isGuide.get() ? <NewMemberTour /> : <NewMember />)

function NewMember() {
  const may = useMemberRights()
  const form = useForm(newMember(memberDrafts.addMember('').get()))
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
        { text: '从注册店铺导入', onClick: () => open('addMember', { from: 'tjsp' }) },
        ...(isProjectVk ? [] : [{ text: '从通讯录导入', onClick: () => open('memberImportAddressBook') }]),
      ]}
      saves={[
        { text: '保存并新增', goOn: beginNext },
        { text: '保存', goOn: () => back() },
      ]}
    />
  )
}

/** The tour checks what was typed, and sends nothing. */
function NewMemberTour() {
  const [fields, setFields] = useState({ memberName: '', phoneNumber: '' })
  const text = textFields(fields, edited => setFields({ ...fields, ...edited }))
  function save() {
    if (passes(tourChecks, fields)) back()
  }
  return (
    <TourPage title="新增会员" tip="填写会员信息后，点击保存">
      <Guided>
        <div className="card">
          {text('memberName', '姓名 *', { placeholder: '请输入姓名', maxLength: 50 })}
          {text('phoneNumber', '联系电话', { placeholder: '请输入联系电话', inputMode: 'tel' })}
        </div>
        <Button block color="primary" onClick={save}>
          保存
        </Button>
      </Guided>
    </TourPage>
  )
}
