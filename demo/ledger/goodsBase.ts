/** The national goods base: every goods of the catalogue, some of them in a second packing. */
import { catalogue } from './catalogue'

const shortUnits: Record<string, string> = { 毫升: 'ml', 升: 'L', 克: 'g', 千克: 'kg' }

export const goodsBase = catalogue.flatMap((row, index) => {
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
    unit: row.levels.split('/')[0],
    manufacturerID: `maker-${row.maker}`,
    manufacturerName: row.maker as string | null,
    permitId: row.type === 1 ? `Q/330110 ${firstId}` : '',
    productionLicense: row.type === 1 ? `农药生许（浙）${firstId}` : '',
    toxicity: row.type === 1 ? '低毒' : '',
    dosage: row.type === 1 ? row.name.slice(-2) : '',
    maxImgUrl: null as string | null,
  }
  // Every fourth comes in a larger packing too, whose maker the base does not know.
  const larger = {
    ...record,
    goodName: `${row.name}（大包装）`,
    barCode: `${record.barCode.slice(0, -1)}9`,
    specMetering: row.content * 2,
    specPackage: `${row.content * 2}${row.contentUnit}`,
    manufacturerName: null,
  }
  return index % 4 === 0 ? [record, larger] : [record]
})
