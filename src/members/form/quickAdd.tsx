/*
 * Asks the server for a card number, puts it into a short form and stores the member from what was
 * typed. The number is fetched before the form opens, because it is one of the starting values.
 * The form runs quickChecks over the fields, its submit hands them to addMember, and the caller
 * learns from the result whether a member was added.
 */
import { reload } from '../../core/navigation/address'
import { regionOf } from '../../core/regions/regionFields'
import { $http, orElse } from '../../core/servers/server'
import { alert, lostMsg } from '../../core/tell'
import { numberFields, textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { digitKeys } from '../../ui/forms/NumberInput'
import { RegionField } from '../../ui/forms/RegionField'
import { addMember } from './addMember'
import { type BasicFields, quickChecks, withRegion } from './memberFields'

/** Adds a member with no more than the counter needs at once. True once he is there. */
export async function openAddMemberDialog(): Promise<boolean> {
  // When no number comes, the field starts empty, and quickChecks refuses it until the clerk types
  // one.
  const free = await $http<string>({ url: '/api/Member/CreateNumber', loading: 'covered', lostMsg }).catch(
    orElse(undefined),
  )
  const added = await openForm<BasicFields>({
    title: '新增会员',
    fields: {
      memberName: '',
      memberNumber: String(free?.data ?? ''),
      accountScore: '0',
      phoneNumber: '',
      address: '',
      region: regionOf({}),
    },
    children(fields, change) {
      const text = textFields(fields, change)
      return (
        <>
          {text('memberName', '* 姓名：', { placeholder: '请输入姓名', maxLength: 18, autoFocus: true })}
          {text('memberNumber', '* 会员卡号：', { placeholder: '请输入会员卡号', ...digitKeys })}
          {numberFields(fields, change)('accountScore', '* 初始积分：', {
            placeholder: '请输入初始积分',
            decimals: Infinity,
          })}
          {text('phoneNumber', '联系电话：', { placeholder: '请输入联系电话', inputMode: 'tel', maxLength: 13 })}
          <RegionField label="地区选择：" value={fields.region} onChange={region => change({ region })} />
          {text('address', '详细地址：', { placeholder: '请输入详细地址', maxLength: 50 })}
        </>
      )
    },
    checks: quickChecks,
    tell: text => alert(text, ''),
    // A new member has no id yet, so it goes out empty. withRegion lays the parts of the region
    // beside the other fields and adds their text as cityText.
    submit: fields => addMember({ id: '', ...withRegion(fields) }, reload),
  })
  if (added) await alert('新增会员成功')
  // Undefined stands for a form that ended without a member; whatever else submit brought back
  // counts as added.
  return added !== undefined
}
