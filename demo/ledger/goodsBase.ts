/** The national goods base: every goods of the catalogue, some of them in a second packing, and some that no store has. */
import type { GoodsBaseRecord } from '../../src/goods/records'
import { catalogue } from './catalogue'

const shortUnits: Record<string, string> = { 毫升: 'ml', 升: 'L', 克: 'g', 千克: 'kg' }

const stocked = catalogue.flatMap((row, index): GoodsBaseRecord[] => {
  const firstId = 1000 + index * 10
  const record = {
    goodsCodeType: row.type,
    goodName: row.name,
    registerName: row.name,
    name: row.name,
    barCode: `69${String(firstId).padStart(6, '0')}${row.initials.length}0000`,
    productSType: row.category,
    registerID: row.registration ?? '',
    specMetering: row.content,
    specUnit: shortUnits[row.contentUnit] ?? row.contentUnit,
    specPackage: `${row.content}${row.contentUnit}`,
    specPackageStr: `${row.content}${row.contentUnit}`,
    unit: row.levels.split('/')[0],
    manufacturerID: `maker-${row.maker}`,
    manufacturerName: row.maker,
    permitId: row.type === 1 ? `Q/330110 ${firstId}` : '',
    productionLicense: row.type === 1 ? `农药生许（浙）${firstId}` : '',
    toxicity: row.type === 1 ? '低毒' : '',
    dosage: row.type === 1 ? row.name.slice(-2) : '',
    maxImgUrl: null,
  }
  // Every fourth comes in a larger packing too, whose maker the base does not know.
  const larger = {
    ...record,
    goodName: `${row.name}（大包装）`,
    barCode: `${record.barCode.slice(0, -1)}9`,
    specMetering: row.content * 2,
    specPackage: `${row.content * 2}${row.contentUnit}`,
    specPackageStr: `${row.content * 2}${row.contentUnit}`,
    manufacturerName: null,
  }
  return index % 4 === 0 ? [record, larger] : [record]
})

const pesticide = (
  goodName: string,
  registerID: string,
  content: number,
  more: Partial<GoodsBaseRecord>,
): GoodsBaseRecord => ({
  goodsCodeType: 1,
  goodName,
  registerID,
  productSType: '杀菌剂',
  specMetering: content,
  specUnit: 'ml',
  specPackage: `${content}毫升`,
  specPackageStr: `${content}毫升`,
  unit: '瓶',
  manufacturerID: 'maker-丰茂生物',
  manufacturerName: '丰茂生物',
  toxicity: '低毒',
  dosage: '悬浮剂',
  ...more,
})

const sharedCode = { barCode: '6950000000031', registerName: '戊唑醇', name: '戊唑醇 430克/升' }

/** What a delivery may bring: one is found by its label, and three share a barcode. */
export const unstocked = [
  pesticide('稻安噻呋酰胺', 'PD20182001', 100, {
    barCode: '6950000000017',
    registerName: '噻呋酰胺',
    name: '噻呋酰胺 240克/升',
    qrCode: 'http://trace.demo/q?c=11820011001000000000000000000001',
    guidCode: 'guid-2001',
  }),
  pesticide('穗康戊唑醇', 'PD20182002', 100, sharedCode),
  pesticide('叶净戊唑醇', 'PD20182003', 250, { ...sharedCode, manufacturerID: null, manufacturerName: '暂无' }),
  pesticide('果亮戊唑醇', 'PD20182004', 0, { ...sharedCode, specPackage: null, specPackageStr: null }),
]

export const goodsBase = [...stocked, ...unstocked]

/** Labels of one goods differ in their serial number alone. */
export const unstockedOfTrace = (address: string) =>
  unstocked.find(({ qrCode }) => qrCode && qrCode.slice(0, -21) === address.slice(0, -21))
