/*
 * Checks the film order's profile from three sides: what a line sends and costs, which fault of a
 * form is reported first, and how regions are labelled for choosing. The sample line and form are
 * complete, so a case in the tables changes only the parts it wants to break.
 */
import { expect, test } from 'vitest'
import { firstFault, withPackage } from '../form/orderForm'
import { amountOf } from '../orders/amounts'
import { type FilmLine, film, noClaimant, placesOf } from './film'

/**
 * What is typed is spread last, so it also overrides what withPackage has filled in.
 */
function line(typed: Partial<FilmLine>, isAllSubsidy = false): FilmLine {
  const feeRow = { id: 'spec', containerType: 3, fee: 1.2, chargingtypename: '重量', isAllSubsidy }
  const filled = { key: 'k', promotionArea: '4', quantity: '2.5', actualFee: '' }
  return {
    ...withPackage(filled, { containerName: '卷', containerType: 3, packageName: '卷（宽）', feeRow }),
    ...typed,
  }
}

test.each([
  ['2.5', false, 7.5, '9'],
  ['0.1', false, 0.3, '0.36'],
  ['2.5', true, 0, '0'],
])('%s kg subsidised (in full: %s) go with %s kg that cost %s', (quantity, isAllSubsidy, selfFunded, amount) => {
  const sent = film.sentLine(line({ quantity }, isAllSubsidy))
  expect(sent).toMatchObject({ quantity: selfFunded, saleQuantity: Number(quantity), isAllSubsidy, containerType: '3' })
  expect(amountOf(sent).toFixed()).toBe(amount)
})

const nobody = { ...noClaimant, isFarmerSettlementFunds: false }
const form = {
  giver: '陈大山',
  phone: ' ',
  remark: '',
  memberType: { value: 0, text: '普通农户' },
  own: { ...nobody, idCord: '33', regionId: '86-33', villageGroup: '一组' },
  pictures: { attachments: [], signature: 's.png' as string | undefined },
  lines: [line({})],
}
const unsigned = { attachments: [], signature: undefined }

// Several rows break two things at once and so fix the order: name, phone, claimant, signature,
// lines. A single space fails as a name but passes as a phone. Zero counts as not filled in, and a
// price may equal the default of 1.2 but not exceed it. Only faults within a line name a field.
test.each<[Partial<typeof form>, string | undefined, string?]>([
  [{ lines: [line({}), line({}, true)] }, undefined],
  [{ giver: ' ', phone: '' }, '姓名未填写'],
  [{ phone: '', own: nobody }, '电话未填写'],
  [{ own: nobody }, '身份证号未填写'],
  [{ own: { ...nobody, idCord: '33' } }, '区域地址未选择'],
  [{ own: { ...form.own, villageGroup: '' }, pictures: unsigned }, '所在村组未选择'],
  [{ pictures: unsigned, lines: [] }, '需要签名'],
  [{ lines: [] }, '请填写补贴信息'],
  [{ lines: [line({ promotionArea: '0', quantity: '' })] }, '请输入推广面积', 'promotionArea'],
  [{ lines: [line({ quantity: '0.00' }, true)] }, '请输入补贴数量', 'quantity'],
  [{ lines: [line({ actualFee: '1.21' })] }, '单价不能大于默认单价', 'actualFee'],
])('the first fault of %j', (changed, text, field) => {
  const fault = firstFault(film, { ...form, ...changed }, { isSign: true })
  expect([fault?.text, fault?.field]).toEqual([text, field])
})

test('a village loses the name of its committee, and is told with its town', () => {
  // The first name gets the code 86-104, and the others one digit more, which places them inside
  // it. The last name keeps its 村 because only 委会 is cut from it.
  const names = ['仁和街道', '桥头社区居民委员会', '小古城村民委员会', '凤都居委会', '塘埠村委会']
  const places = placesOf(names.map((n, place) => ({ i: place ? `86-104${place}` : '86-104', n })))
  expect(places.map(({ label }) => label)).toEqual([
    '仁和街道',
    ...['桥头社区', '小古城', '凤都', '塘埠村'].map(name => `${name} 仁和街道`),
  ])
  expect(places[2]).toMatchObject({ regionId: '86-1042', regionName: '小古城' })
})
