/** A goods of the goods base in the form of a new one. A scan's only hit and a choice on the import list fill it differently. */
import { longUnits, setTemplate } from '../base/template'
import { fieldText as text } from '../form/goodsFields'
import { FERTILISER, PESTICIDE, SEED, VETERINARY_DRUG } from '../list/filters'
import type { GoodsBaseRecord } from '../records'
import { chooseType, isRegistered, type NewGoods, unidentified, withFirstLevel } from './newGoods'

const pictureOf = ({ maxImgUrl }: GoodsBaseRecord) =>
  maxImgUrl && { picture: maxImgUrl, maxImgUrl: maxImgUrl.replace(/^.*(?=Goods)/, '') }

const typeCodeOf = (form: NewGoods, record: GoodsBaseRecord) =>
  text(form.detailTypes.find(type => type.label === record.productSType)?.value)

export const noLabel = { goodsQrCode: null, guidCode: null }

/** The class stays. `scannedCode` is the barcode that found the hit, if one did. */
export function withOnlyHit(form: NewGoods, hit: GoodsBaseRecord, scannedCode: string): NewGoods {
  const template = setTemplate(form, hit)
  const filled = { ...form, ...template, ...pictureOf(hit) }
  if (template.goodsName === undefined) return filled
  const goodsCode = hit.barCode || scannedCode
  const isOtherGoods = scannedCode !== '' && form.goodsName !== '' && form.goodsName !== template.goodsName
  return {
    ...filled,
    ...(isOtherGoods && noLabel),
    goodsCode,
    goodsCategoryCode: typeCodeOf(form, hit),
    manufacturerId: '',
  }
}

/** What an earlier hit said is not true of a code that has none. */
export const withoutHit = (form: NewGoods): NewGoods => ({
  ...form,
  ...unidentified,
  goodsName: '',
  permitId: '',
  productionLicense: '',
  specMetering: isRegistered(form) ? '' : form.specMetering,
})

/** A blank form takes the class of the record too. */
export function withImport(blank: NewGoods, record: GoodsBaseRecord): NewGoods {
  const own = Number(record.goodsCodeType)
  const goodsType = [SEED, FERTILISER, VETERINARY_DRUG].includes(own) ? own : PESTICIDE
  const form = chooseType(blank, goodsType)
  const unit = text(record.specUnit)
  const packing = {
    specMetering: Number(record.specMetering) ? text(record.specMetering) : '',
    specUnit: longUnits[unit.toLowerCase()] ?? longUnits[unit.toUpperCase()] ?? unit,
    levels: withFirstLevel(form.levels, { packageUnit: text(record.unit) }),
  }
  const common = {
    ...form,
    ...pictureOf(record),
    ...(goodsType !== VETERINARY_DRUG && packing),
    guidCode: record.guidCode || null,
    goodsQrCode: record.qrCode || form.goodsQrCode,
    goodsName: record.goodName || text(record.registerName),
    registerName: text(record.name),
    permitId: text(record.permitId),
    productionLicense: text(record.productionLicense),
    manufacturerId: text(record.manufacturerID),
    termProcessingManufacturerId: text(record.termProcessingManufacturerId),
  }
  const goodsCategoryName = text(record.productSType)
  if (goodsType === FERTILISER) return { ...common, goodsCategoryName }
  const coded = { ...common, goodsCode: text(record.barCode), registerNumber: text(record.registerID) }
  if (goodsType === SEED)
    return { ...coded, plantID: text(record.plantID) || form.plantID, plantName: text(record.plantName) }
  return {
    ...coded,
    goodsCategoryName,
    goodsCategoryCode: typeCodeOf(form, record),
    manufacturerName: text(record.manufacturerName),
    termProcessingManufacturerName: text(record.termProcessingManufacturerName),
  }
}
