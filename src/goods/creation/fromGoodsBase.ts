/** A goods of the goods base in the form of a new one. A scan's only hit and a choice on the import list fill it differently. */
import { text } from '../../core/values/words'
import { longUnits, setTemplate } from '../base/template'
import { CUSTOM_CROP } from '../form/goodsFields'
import { FERTILISER, goodsClasses, PESTICIDE } from '../list/filters'
import type { GoodsBaseRecord } from '../records'
import { chooseType, isRegistered, type NewGoods, unidentified, withFirstLevel } from './newGoods'

const pictureOf = ({ maxImgUrl }: GoodsBaseRecord) =>
  maxImgUrl && { picture: maxImgUrl, maxImgUrl: maxImgUrl.replace(/^.*(?=Goods)/, '') }

const typeCodeOf = (form: NewGoods, record: GoodsBaseRecord) =>
  text(form.detailTypes.find(type => type.label === record.productSType)?.value)

export const noLabel = { goodsQrCode: null, guidCode: null }

/** What was known of the goods that the goods base or a seller named before: none of it is true of the next. */
const withoutFormer = (form: NewGoods): NewGoods =>
  form.isIdentified || form.isSellers
    ? {
        ...form,
        ...unidentified,
        isSellers: false,
        goodsName: '',
        permitId: '',
        productionLicense: '',
        specMetering: isRegistered(form) ? '' : form.specMetering,
        termProcessingManufacturerId: '',
        termProcessingManufacturerName: '',
        plantID: form.plantID && CUSTOM_CROP,
        plantName: '',
        goodsClassLabel: '',
        maxImgUrl: null,
        picture: '',
      }
    : form

/** The class stays. `scannedCode` is the barcode that found the hit, if one did. */
export function withOnlyHit(form: NewGoods, hit: GoodsBaseRecord, scannedCode: string): NewGoods {
  const template = setTemplate(form, hit)
  if (template.goodsName === undefined) return { ...form, ...template, ...pictureOf(hit) }
  const goodsCode = hit.barCode || scannedCode
  // Many makers sell under one name.
  const isOtherMakers = (form.isIdentified || form.isSellers) && form.registerNumber !== template.registerNumber
  const isOtherGoods = form.goodsName !== '' && (form.goodsName !== template.goodsName || isOtherMakers)
  return {
    ...(isOtherGoods ? withoutFormer(form) : form),
    ...template,
    ...pictureOf(hit),
    ...(isOtherGoods && scannedCode && noLabel),
    isIdentified: true,
    goodsCode,
    goodsCategoryCode: typeCodeOf(form, hit),
    manufacturerId: '',
  }
}

/**
 * The form after another choice in the goods base. Packages and prices stay: the clerk has read them off the goods in
 * his hand. Only the unit of the smallest package may have come with the choice before, and is that of the new one.
 */
export function withPackagesOf(form: NewGoods, { goodsType, levels }: NewGoods): NewGoods {
  if (form.goodsType !== goodsType) return form
  const [{ packageUnit }] = form.levels
  const isTaken = levels.slice(1).some(level => level.packageUnit === packageUnit)
  return { ...form, levels: withFirstLevel(levels, { packageUnit: isTaken ? '' : packageUnit }) }
}

/**
 * The form after a scan that the goods base does not know. What an earlier hit has filled in is not true of this goods,
 * and goes. Without such a hit everything was typed, or said by a seller, and stays.
 */
export const withoutHit = (form: NewGoods, scannedCode: string): NewGoods =>
  form.isIdentified ? { ...withoutFormer(form), ...(scannedCode && noLabel) } : form

/**
 * The class of the record comes too; what has no form of its own is entered as a pesticide. What the record does not
 * say stays as it was typed.
 */
export function withImport(typed: NewGoods, record: GoodsBaseRecord): NewGoods {
  const before = withoutFormer(typed)
  const own = Number(record.goodsCodeType)
  const goodsType = goodsClasses.some(({ value }) => value === String(own)) ? own : PESTICIDE
  const form = goodsType === before.goodsType ? before : chooseType(before, goodsType)
  const [first, ...higher] = form.levels
  const isUnitFree = higher.every(level => level.packageUnit !== record.unit)
  const unit = text(record.specUnit)
  return {
    ...form,
    ...pictureOf(record),
    isIdentified: true,
    guidCode: record.guidCode || null,
    goodsQrCode: record.qrCode || form.goodsQrCode,
    // What was read off the package in hand is what the counter will scan.
    goodsCode: (!form.goodsTM && form.goodsCode) || record.barCode || form.goodsCode,
    goodsTM: form.goodsTM && !record.barCode,
    goodsName: record.goodName || text(record.registerName),
    ...(record.productSType && {
      goodsCategoryName: record.productSType,
      // The clerk has to confirm the type of a fertiliser.
      goodsCategoryCode: goodsType === FERTILISER ? '' : typeCodeOf(form, record),
    }),
    registerNumber: text(record.registerID),
    registerName: record.name || form.registerName,
    manufacturerId: text(record.manufacturerID),
    manufacturerName: record.manufacturerName || form.manufacturerName,
    termProcessingManufacturerId: text(record.termProcessingManufacturerId),
    termProcessingManufacturerName: record.termProcessingManufacturerName || form.termProcessingManufacturerName,
    permitId: record.permitId || form.permitId,
    productionLicense: record.productionLicense || form.productionLicense,
    specMetering: Number(record.specMetering) ? text(record.specMetering) : form.specMetering,
    specUnit: (longUnits[unit.toLowerCase()] ?? longUnits[unit.toUpperCase()] ?? unit) || form.specUnit,
    levels: withFirstLevel(form.levels, { packageUnit: (isUnitFree && record.unit) || first.packageUnit }),
    plantID: text(record.plantID) || form.plantID,
    plantName: text(record.plantName),
  }
}
