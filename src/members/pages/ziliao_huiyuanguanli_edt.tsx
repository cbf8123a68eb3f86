import { Button } from 'antd-mobile'
import { useMemberRights } from '../../account/branches'
import { back, getUrlParam, open, replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { alert, loading, lostMsg } from '../../core/tell'
import { useForm } from '../../ui/forms/useForm'
import { useSubmit } from '../../ui/submit'
import { deleteMember, getMember, openSales, permits } from '../actions'
import { MemberForm } from '../form/MemberForm'
import { fieldsOf, type MemberBody } from '../form/memberFields'
import { memberKeys } from '../keys'

export default function EditMember() {
  const id = getUrlParam('id') ?? ''
  const may = useMemberRights()
  const form = useForm({ load: () => getMember(id), fieldsOf })
  const { submit } = useSubmit()
  const asStored = () => loading(getMember(id), { covered: true })

  function goOn({ memberName, memberGradeStr, memberNumber, phoneNumber, address }: MemberBody) {
    // The detail behind this page shows these from the list's row.
    const row = memberKeys.currentMember.get()
    if (row?.id === id)
      memberKeys.currentMember.set({ ...row, memberName, memberGradeStr, memberNumber, phoneNumber, address })
    back()
  }

  async function remove() {
    if (!permits(may, 'delete') || !(await deleteMember({ id }))) return
    await alert('删除成功！')
    replace('ziliao_huiyuanguanli')
  }

  return (
    <MemberForm
      title="编辑会员"
      form={form}
      may={may}
      send={data => $http({ url: '/api/Member/Edit', data, loading: 'covered', lostMsg })}
      savedText="编辑会员成功"
      pointsLabel="会员积分"
      menu={[
        // It leads to the form of a new member, from which the way back comes here.
        { text: '从注册店铺新增', onClick: () => open('addMember', { from: 'tjsp' }) },
        { text: '消费记录', onClick: async () => openSales(await asStored()) },
      ]}
      saves={[{ text: '保存', goOn }]}
      foot={
        <Button fill="outline" color="danger" disabled={!form.fields} onClick={() => submit(remove)}>
          删除
        </Button>
      }
    />
  )
}
