/** What the store does to one member, from a list, a detail or the form. */
import type { May } from '../account/branches'
import { kept } from '../core/keys'
import { forgetPagesOf, open } from '../core/navigation/address'
import { $http, $record, showAnew } from '../core/servers/server'
import { forgetChosen } from '../core/storage/keyForms'
import { confirm, loading, lostMsg, success, toast, yesOrNo } from '../core/tell'
import { decimal, toThousands } from '../core/values/money'
import { Field } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { NumberInput } from '../ui/forms/NumberInput'
import { nameAndPhone } from './buyer'
import { memberKeys } from './keys'
import type { MemberRecord } from './records'

type Named = Pick<MemberRecord, 'id' | 'memberName' | 'phoneNumber'>

export const aboutMember = (path: string, id: string) => `${path}?memberId=${encodeURIComponent(id)}`

/** The answer need not repeat the id, by which all that is done to him goes. */
export async function getMember(id: string): Promise<MemberRecord> {
  return { ...(await $record<MemberRecord>({ url: aboutMember('/api/Member/GetMemberById', id), lostMsg })), id }
}

const refusals = {
  edit: ['isSetModify', '暂无编辑连锁店会员资料权限，请联系总店开通！'],
  delete: ['isSetDelete', '暂无删除连锁店会员的权限，请联系总店开通！'],
  credit: ['isSetCreditAmount', '暂无设置连锁店会员赊销额度的权限，请联系总店开通！'],
  creditOfAll: ['isSetCreditAmount', '暂无统一设置连锁店会员赊销额度的权限，请联系总店开通！'],
} as const

/** Whether the store may do this; a branch that may not is told so. */
export function permits(may: May, deed: keyof typeof refusals): boolean {
  const [right, refusal] = refusals[deed]
  if (!may(right)) toast(refusal)
  return may(right)
}

export function openMemberDetail(row: MemberRecord) {
  memberKeys.currentMember.set(row)
  open('memberDetail', { id: row.id })
}

/** Opens his documents, and no namesake's. A branch keeps those of its members. */
const openDocuments =
  (page: string) =>
  ({ id, memberName, branchStoreId }: Named & Partial<MemberRecord>) =>
    open(page, { name: memberName, branchStoreId, pageType: 'member', storeMemberId: id })

export const openSales = openDocuments('xiaoshou_xiaoshoudanjue')
export const openReturns = openDocuments('xiaoshou_tuihuodanju')

export const openFarmerBind = ({ id, phoneNumber }: MemberRecord) =>
  open('hygl_bind', { phone: phoneNumber === '--' ? '' : phoneNumber, id })

interface MemberChange {
  title?: string
  question: string
  caution?: string
  destroys?: boolean
  url: string
  data?: object
}

/** Asks before a change to a member and sends it; false for a no. */
async function changeIfAgreed(member: Named, change: MemberChange) {
  const { title, question, caution, destroys, url, data } = change
  const content = (
    <>
      <div>{question}</div>
      <b>{nameAndPhone(member)}</b>
      {caution && <div className="alarm">{caution}</div>}
    </>
  )
  if (!(await confirm(content, { title, ...yesOrNo, destroys }))) return false
  await $http({ url, data, loading: 'covered', lostMsg })
  return true
}

/** The money that stands between him and the store, which nobody would look for without him. */
function openMoney({ accountAmount, depositAmount }: MemberRecord) {
  const balance = decimal(accountAmount)
  const sums = [
    !balance.eq(0) && `${balance.lt(0) ? '尚欠' : '账户余额'} ${toThousands(balance.abs())} 元`,
    decimal(depositAmount).gt(0) && `剩余押金 ${toThousands(depositAmount)} 元`,
  ]
  return sums.filter(Boolean).join('，')
}

export async function deleteMember({ id }: Pick<MemberRecord, 'id'>) {
  // A list's row knows no deposit, and he may have bought since.
  const member = await loading(getMember(id), { covered: true })
  const isDeleted = await changeIfAgreed(member, {
    title: '删除',
    question: '确认删除？',
    caution: openMoney(member),
    destroys: true,
    url: '/api/Member/Delete',
    data: { param: [member.id] },
  })
  if (isDeleted) {
    forgetPagesOf(member.id)
    forgetChosen(member.id)
  }
  return isDeleted
}

export const unbindFarmerUser = (member: MemberRecord) =>
  changeIfAgreed(member, {
    title: '解绑',
    question: '确定解绑该会员？',
    destroys: true,
    url: '/Api/Member/UnBindUser',
    data: { id: member.id },
  })

export const bindToBranch = (member: MemberRecord) =>
  changeIfAgreed(member, {
    question: '是否绑定分店?',
    url: aboutMember('/Api/Member/SetMemberToBrachStore', member.id),
  })

export const releaseFromBranch = (member: MemberRecord) =>
  changeIfAgreed(member, {
    question: '是否解除分店绑定?',
    destroys: true,
    url: aboutMember('/Api/Member/RevokeMemberBrachStore', member.id),
  })

/** Tells of a deed that was done, and shows its result; one that has failed shows by `reload` how the member is now. */
export const finishing =
  (reload: () => unknown) =>
  (deed: Promise<boolean>, text: string, show = reload) =>
    deed.then(isDone => {
      if (!isDone) return
      success(text)
      show()
    }, showAnew(reload))

/** How a limit reads once its field is left. */
const settled = (amount: string) => (!amount ? amount : decimal(amount).gt(0) ? decimal(amount).toFixed(2) : '0')

/** Asks for what a member may owe at most, or every member of the store. `reload` shows it, whatever has come of the save. */
export const setCreditMoney = (reload: () => unknown, member?: MemberRecord) =>
  openForm({
    title: member ? '设置赊销额度' : '统一设置赊销额度',
    ok: '保存',
    destroys: !member,
    fields: { amount: '' },
    children: ({ amount }, change) => (
      <>
        <p>{member ? nameAndPhone(member) : '本店全部会员，各自原有的额度都会被替换'}</p>
        <Field label="赊销额度：">
          <NumberInput
            autoFocus
            placeholder="请输入赊销额度（元）"
            value={amount}
            onChange={amount => change({ amount })}
            onBlur={() => change({ amount: settled(amount) })}
          />
        </Field>
      </>
    ),
    async submit({ amount }) {
      if (!amount) return toast('赊销额度不能为空')
      const data = { id: member?.id, isAll: !member, amount: settled(amount), storeId: kept.storeId.get() }
      await $http({ url: '/Api/Member/SetCreditAmount', data, loading: 'covered', lostMsg }).finally(
        () => void reload(),
      )
      success('设置成功')
    },
  })
