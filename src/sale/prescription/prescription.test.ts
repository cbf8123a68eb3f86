/*
 * Pins down two steps from a prescription to a sale: the record stamped with its buyer and day,
 * and the cart lines drawn from its medication. Both tests work on literal data.
 */
import { expect, test } from 'vitest'
import { readTime } from '../../core/values/time'
import type { PickerRow } from '../records'
import { prescribedLines, soldPrescription } from './prescription'

test('a sold prescription names its buyer and says nothing twice', () => {
  const said = (content: string, type: number) => ({ content, type })
  // Type and content together decide what is a repeat: the second 叶片 of type 2 goes, the one of
  // type 3 stays.
  const twice = [said('叶片', 2), said('根', 2), said('叶片', 2), said('叶片', 3)]
  const once = [said('叶片', 2), said('根', 2), said('叶片', 3)]
  const prescription = { id: 'r', cropName: '水稻', auxeItem: twice, recipeItem: [{ basisItem: twice }] }
  const buyer = { id: 'm', memberName: '陈大山', phoneNumber: '139', storeMemberAddress: '瓶窑镇', accountAmount: 0 }
  expect(soldPrescription(prescription, buyer, readTime('2026-03-05')!)).toEqual({
    id: 'r',
    cropName: '水稻',
    memberId: 'm',
    memberName: '陈大山',
    memberPhone: '139',
    memberAddress: '瓶窑镇',
    createDate: '2026/3/5',
    auxeItem: once,
    recipeItem: [{ basisItem: once }],
  })
})

test('the medication of all diagnoses is added up by goods and package, and cut to the stock', () => {
  const stock = Object.entries({ ample: 9, scarce: 1, soldOut: 0 }).map(
    ([id, goodsQuantity]) => ({ id, goodsName: id, specPackage: '瓶', goodsQuantity }) as PickerRow,
  )
  const line = (goodsId: string, purchaseVol: number, more = {}) => ({
    ...{ goodsId, goodsName: goodsId, purchaseUnit: '瓶', purchaseVol, usages: [''] },
    ...more,
  })
  // 0.1 and 0.2 must come to exactly 0.3, where plain floating-point addition gives
  // 0.30000000000000004. The 箱 line shares the goods id but not the package, so it stays apart and
  // matches no row.
  const { lines, lacking } = prescribedLines(
    [
      { registGoods: [line('ample', 0.1, { usages: ['涂抹法', '喷雾法'] }), line('scarce', 3)] },
      { registGoods: null },
      {
        registGoods: [
          line('ample', 0.2),
          line('soldOut', 1),
          line('ample', 1, { purchaseUnit: '箱', goodsName: '整箱' }),
        ],
      },
    ],
    stock,
  )
  expect(lines.map(line => [line.id, line.selectCount, line.useMethod])).toEqual([
    ['ample', 0.3, '涂抹法,喷雾法'],
    ['scarce', 1, '无'],
    ['soldOut', 0, '无'],
  ])
  // Names follow the merged order; 整箱 has no row, so its name comes from the medication itself.
  expect(lacking).toEqual(['scarce', 'soldOut', '整箱'])
})
