/*
 * Puts one complete order form through the checks, the request body and the attachments of an
 * order for packaging handed back. Each case replaces a few fields of that form, so what it
 * reports comes from those alone. The later tests share a list of members in which the first two
 * have the same name and phone.
 */
import { expect, test } from 'vitest'
import {
  type FormLine,
  firstFault,
  type OrderForm,
  type OwnFields,
  orderBody,
  ownAttachments,
  withCardOf,
  withPackage,
} from '../form/orderForm'
import { collection } from './collection'

function line(chargingtypename: string, typed: Partial<FormLine>): FormLine {
  const feeRow = { id: 'spec', containerType: 3, fee: 0.2, departmentFee: 0.05, chargingtypename }
  const blank = { key: 'k', goodsType: { enumValue: 1, enumName: '农药' }, quantity: '', actualFee: '' }
  // What is typed is spread last, so a case can even take the chosen package away again.
  return { ...withPackage(blank, { containerName: '瓶', containerType: 3, packageName: '瓶（小）', feeRow }), ...typed }
}

const form: OrderForm<OwnFields, FormLine> = {
  giver: '陈大山',
  phone: '139',
  remark: '',
  memberType: { value: 0, text: '普通农户' },
  own: { isFarmerSettlementFunds: false },
  pictures: { attachments: ['a.jpg', 'b.jpg'], signature: 's.png' },
  lines: [line('数量', { quantity: '3' })],
}

// Cases with two faults fix the order of the checks: member type, name, phone, way of payment,
// then the lines; a missing signature is told before missing attachments. The quantity 2.5 fails
// for counted packages but passes for weighed ones, where the second line's 0 is the fault. A
// price of 0.3 is above both fees of the row, even above their sum of 0.25, while an empty price
// is no fault.
test.each<[Partial<typeof form>, string | undefined, string?]>([
  [{}, undefined],
  [{ memberType: undefined, giver: '' }, '会员类型未选择'],
  [{ giver: ' ', phone: '' }, '交回人姓名未填写'],
  [{ phone: '', own: {} }, '交回人电话未填写'],
  [{ own: {}, lines: [] }, '尚未获取本地区的收款方式，请稍后重试'],
  [{ pictures: { attachments: [] }, lines: [] }, '需要交回人签名'],
  [{ pictures: { attachments: [], signature: 's.png' } }, '需要上传附件'],
  [{ lines: [line('数量', { package: undefined })] }, '请选择包装', 'package'],
  [{ lines: [line('数量', { quantity: '2.5' })] }, '请输入正确的回收数量', 'quantity'],
  [{ lines: [line('重量', { quantity: '2.5' }), line('重量', { quantity: '0' })] }, '请输入正确的回收重量', 'quantity'],
  [{ lines: [line('数量', { quantity: '1', actualFee: '0.3' })] }, '回收单价不能大于默认单价', 'actualFee'],
  [{ lines: [line('数量', { quantity: '1', actualFee: '' })] }, undefined],
  [{ lines: [] }, '请填写回收信息'],
])('the first fault of %j', (changed, text, field) => {
  const fault = firstFault(collection, { ...form, ...changed }, { isSign: true, isUploadAttachments: true })
  expect([fault?.text, fault?.field]).toEqual([text, field])
})

const members = [
  { id: 'm-1', memberName: '陈大山', phoneNumber: '139', idCardUrl: 'idcardPIC/1.jpg' },
  { id: 'm-2', memberName: '陈大山', phoneNumber: '139', idCardUrl: 'https://files/2.jpg' },
  { id: 'm-3', memberName: '孙桂芳', phoneNumber: '138' },
]

test('the giver is the member with just his name and phone, the picked one before a namesake', () => {
  const body = (changed: Partial<typeof form>) => orderBody(collection, { ...form, ...changed }, members)
  expect(body({}).memberId).toBe('m-1')
  expect(body({ member: members[1] }).memberId).toBe('m-2')
  // The pick counts only while name and phone still match: with one more digit typed, the order
  // names no member.
  expect(body({ member: members[1], phone: '1390' })).not.toHaveProperty('memberId')
})

test("a member's identity card goes with his name", () => {
  const shown = (attachments: string[], typed: Partial<typeof form>) =>
    ownAttachments({ ...form, ...typed }, members, attachments, 'https://store/')
  const first = withCardOf(members[0], ['a.jpg'], 'https://store/')
  // A relative card address gets the store's address and `erp/` in front; an absolute one, as in
  // the last case, stays as it is.
  expect(first).toEqual(['a.jpg', 'https://store/erp/idcardPIC/1.jpg'])
  expect(shown(first, { member: members[0] })).toEqual(first)
  expect(shown(first, { giver: '陈大' })).toEqual(['a.jpg'])
  // Picking the namesake removes the first member's card and adds his own at the end; the other
  // attachments keep their order.
  expect(shown(withCardOf(members[1], [...first, 'b.jpg'], 'https://store/'), { member: members[1] })).toEqual([
    ...['a.jpg', 'b.jpg', 'https://files/2.jpg'],
  ])
})
