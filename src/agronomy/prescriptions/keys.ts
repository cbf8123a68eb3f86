import { chosenLines, flag, json, list, perSession, record, text } from '../../core/storage/keyForms'
import type { MedicationLine } from '../../sale/prescription/records'
import type { SaleDiagnosis } from './adapting'
import type { DiagnosisFormEntry, MeasureGroup, PrescriptionFields } from './codec'
import type { Farmer } from './draft'

const texts = json<string[]>(Array.isArray)

/** What the form and the sale both use for their visits to the medication picker. */
export const medicationKeys = perSession({
  /** The diagnosis on screen. */
  activeTab: json<number>(Number.isInteger),
  /** The lines that the picker begins with, and hands back. */
  registGoods: chosenLines<MedicationLine>('goodsId', 'goodsName'),
  /** The visit is the sale's, which wants one goods. */
  isSale: flag,
})

/** The prescription that is being written, from its first start until it is saved or given up. */
export const formKeys = perSession({
  /** Whose draft it is: the id of a stored prescription, empty for a new one. */
  id: text,
  /** The `digest`s of it that are no colleague's: see `core/servers/replaceStored.ts`. */
  ownPrescriptions: json<number[]>(Array.isArray),
  someFormData: record<PrescriptionFields>('cropName', 'memberId', 'pictureUrl'),
  recipeListFormData: list<DiagnosisFormEntry>('recipeGoodsParams', 'checkedFzcs'),
  /** Written by the crop picker and by the member picker. */
  selCropName: record<{ cropName: string; classificationId: string }>('cropName'),
  prescriptionAddMemberSelect: record<Farmer>('id'),
  /** The picker that the page was left for, "member" or "medication", until its choice is taken in. */
  prescriptionPicker: text,
  /** The options have come: growth stages, damaged parts, symptoms, signs and measures. */
  onlyOnce: flag,
  fyjdRe: texts,
  shbwRe: texts,
  zzRe: texts,
  bzRe: texts,
  csRe: list<MeasureGroup>('text', 'children'),
})

/**
 * The sale by prescription, while it visits the medication picker: crop, pest, diagnoses, the rows of the one on screen,
 * and that among them which is picked for.
 */
export const visitKeys = perSession({
  selCropLabel: text,
  selCropPestLabel: text,
  recipeListForm: list<SaleDiagnosis>('recipeGoodsParams', 'checkedFzcs'),
  recipeGoodsParams: list<MedicationLine>('key'),
  record: record<MedicationLine>('key'),
})

export function forgetForm() {
  for (const key of Object.values({ ...formKeys, ...medicationKeys })) key.remove()
}

export function cleanSession() {
  for (const key of Object.values({ ...visitKeys, ...medicationKeys })) key.remove()
}
