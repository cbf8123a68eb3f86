import { Button } from 'antd-mobile'
import { useBranchRights } from '../../account/branches'
import { back, getUrlParam, open, placeInHistory, replace } from '../../core/navigation/address'
import { alert, loading, success } from '../../core/tell'
import { useKeptForm } from '../../ui/forms/keptForm'
import { useSubmit } from '../../ui/submit'
import { deleteMember, getMember, openSales, permits } from '../actions'
import { MemberForm } from '../form/MemberForm'
import { fieldsOf, type MemberBody } from '../form/memberFields'
import { memberDrafts, memberKeys } from '../keys'

export default function EditMember() {
  const id = getUrlParam('id') ?? ''
  const may = useBranchRights('members')
  const form = useKeptForm(async () => fieldsOf(await getMember(id), memberDrafts.addMember(id).get()))
  const { submit } = useSubmit()
  const asStored = () => loading(getMember(id), { covered: true })

  function onSaved({ memberName, memberGradeStr, memberNumber, phoneNumber, address }: MemberBody) {
    // The detail behind this page shows these from the list's row.
    const row = memberKeys.currentMember.get()
    if (row?.id === id)
      memberKeys.currentMember.set({ ...row, memberName, memberGradeStr, memberNumber, phoneNumber, address })
    success('编辑会员成功')
    back()
  }

  async function remove() {
    if (!permits(may, 'delete') || !(await deleteMember(await asStored()))) return
    await alert('删除成功！')
    replace('ziliao_huiyuanguanli')
  }

  return (
    <MemberForm
      title="编辑会员"
      form={form}
      may={may}
      url="/api/Member/Edit"
      pointsLabel="会员积分"
      menu={[
        {
          text: '从注册店铺导入',
          onClick: () => open('addMember', { from: 'tjsp', for: id, place: placeInHistory() }),
        },
        { text: '消费记录', onClick: async () => openSales(await asStored()) },
      ]}
      saves={[{ text: '保存', onSaved }]}
      foot={
        <Button fill="outline" color="danger" disabled={!form.fields} onClick={() => submit(remove)}>
          删除
        </Button>
      }
    />
  )
}
