/*
 * Checks that selling a prescription adds the buyer's fields and the day, and merges advice with
 * equal content in both its own list and those of its recipe items.
 */
import { expect, test } from 'vitest'
import { soldPrescription } from './prescription'

test('a sold prescription names its buyer and says nothing twice', () => {
  const said = (content: string, type: number) => ({ content, type })
  const twice = [said('清晨施药', 1), said('戴手套', 1), said('清晨施药', 2)]
  const once = [said('清晨施药', 2), said('戴手套', 1)]
  // The second recipe item has no advice: its basisItem comes out undefined, which toEqual treats
  // as absent.
  const prescription = { id: 'r', cropName: '水稻', auxeItem: twice, recipeItem: [{ basisItem: twice }, {}] }
  const buyer = { id: 'm', memberName: '陈大山', phoneNumber: '139', storeMemberAddress: '瓶窑镇', accountAmount: 0 }
  expect(soldPrescription(prescription, buyer, '2026/3/5')).toEqual({
    id: 'r',
    cropName: '水稻',
    memberId: 'm',
    memberName: '陈大山',
    memberPhone: '139',
    memberAddress: '瓶窑镇',
    createDate: '2026/3/5',
    auxeItem: once,
    recipeItem: [{ basisItem: once }, {}],
  })
})
