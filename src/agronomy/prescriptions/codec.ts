/** A prescription as its form holds it and the pages show it, and the way from there to the record and back. */
import { stagesText, usageText } from '../../sale/prescription/prescription'
import type { Finding, MedicationLine, PrescriptionRecord, RecipeItem } from '../../sale/prescription/records'
import type { PrescriptionConfig } from './records'

/** Several choices are one text, joined by ",". */
export interface PrescriptionFields {
  memberId: string
  memberName: string
  /** A sale has noted it; a form without one sends it empty. */
  memberAddress: string
  memberPhone: string
  cropName: string
  cropArea: string
  /** Empty for today, whenever that is. */
  currentDate: string
  selectedFyjdLabels: string
  cropDoctor: string
  remark: string
  pictureUrl: string[]
  clinicNumber: string
}

export interface DiagnosisFormEntry {
  /** Damaged parts, symptoms and signs. */
  selectedShbwLabels: string
  selectedZzLabels: string
  selectedBzLabels: string
  /** The pests. */
  justifyResult: string
  /** The control measures, as ids of the `measureTree`. */
  checkedFzcs: string[]
  recipeGoodsParams: MedicationLine[]
  /** Says how many these are. */
  recipeGoods: string
}

/**
 * Drafts hold this very object and its arrays, not copies. An edit must replace the entry, as
 * `diagnosisEdited` does; writing into it would change the other blank diagnoses too.
 */
export const emptyDiagnosis: DiagnosisFormEntry = {
  selectedShbwLabels: '',
  selectedZzLabels: '',
  selectedBzLabels: '',
  justifyResult: '',
  checkedFzcs: [],
  recipeGoodsParams: [],
  recipeGoods: '',
}

/**
 * A bare split of '' would give [''], one blank choice, so blanks are filtered out and empty text
 * gives an empty list.
 */
export const choicesOf = (joined: string) => joined.split(',').filter(Boolean)

const STAGE = { type: 1 }
/**
 * `toRecord` writes these codes and `toDiagnosis` looks for them, so after a change of number,
 * findings already stored would no longer be recognised.
 */
const PART = { type: 2, parentType: 1 }
const SYMPTOM = { type: 3, parentType: 1 }
const SIGN = { type: 7, parentType: 3 }
const RESULT = { type: 8, parentType: 4 }
/** The parent of every measure; its type is its own. */
const MEASURE = 2

export interface MeasureGroup {
  text: string
  children: { text: string; id: string }[]
}

/**
 * The type is part of the id, so equal words of two types stay apart: 灯 of type 5 becomes 灯/5.
 */
const measureId = ({ content, type }: Finding) => `${content}/${type}`

/**
 * Undoes `measureId`. It cuts at the last slash, so the content may hold slashes itself: a/b/5
 * gives a/b and 5. The id must have a slash, or the content loses its last character.
 */
function measureOf(id: string): Finding {
  const at = id.lastIndexOf('/')
  return { type: Number(id.slice(at + 1)), parentType: MEASURE, content: id.slice(0, at) }
}

/**
 * Reads the words out of the ids alone, so a measure that the options no longer offer can still be
 * named.
 */
export const measuresText = (ids: string[]) => ids.map(id => measureOf(id).content).join(',')

export const measureTree = ({ cs }: PrescriptionConfig): MeasureGroup[] =>
  (cs ?? []).map(({ groupName, csNameList }) => ({
    text: groupName,
    children: (csNameList ?? []).map(measure => ({ text: measure.content, id: measureId(measure) })),
  }))

/** Nothing chosen is sent too, as one finding without content. */
const findings = (codes: Finding, joined: string) => joined.split(',').map(content => ({ ...codes, content }))

/** The server wants every diagnosis a second time, as `a0` to `e4`. */
export const flatMembers = (diagnoses: DiagnosisFormEntry[]): Record<string, string | string[]> =>
  Object.fromEntries(
    diagnoses.flatMap((diagnosis, at) => [
      [`a${at}`, diagnosis.selectedShbwLabels.split(',')],
      [`b${at}`, diagnosis.selectedZzLabels.split(',')],
      [`c${at}`, diagnosis.selectedBzLabels.split(',')],
      [`d${at}`, diagnosis.justifyResult],
      [`e${at}`, diagnosis.checkedFzcs.map(measureOf).map(({ type, content }) => `${type}+${content}`)],
    ]),
  )

/**
 * Diagnoses are numbered by their place, in `recipeNum` and in the flat members alike, so the two
 * agree and a removed one leaves no gap. The `key` of a medication line is its place too and
 * overwrites an earlier one.
 */
export const toRecord = (form: PrescriptionFields, diagnoses: DiagnosisFormEntry[]): PrescriptionRecord => ({
  memberName: form.memberName || '匿名',
  memberAddress: form.memberAddress,
  memberPhone: form.memberPhone,
  cropName: form.cropName,
  cropArea: form.cropArea,
  createDate: form.currentDate.replace(/\//g, '-'),
  auxeItem: findings(STAGE, form.selectedFyjdLabels),
  cropDoctor: form.cropDoctor,
  remark: form.remark,
  imageUrls: form.pictureUrl,
  memberId: form.memberId,
  clinicNumber: form.clinicNumber,
  ...flatMembers(diagnoses),
  recipeItem: diagnoses.map((diagnosis, recipeNum) => ({
    recipeNum,
    registGoods: diagnosis.recipeGoodsParams.map((line, key) => ({ ...line, key })),
    basisItem: [
      ...findings(PART, diagnosis.selectedShbwLabels),
      ...findings(SYMPTOM, diagnosis.selectedZzLabels),
      ...findings(SIGN, diagnosis.selectedBzLabels),
      { ...RESULT, content: diagnosis.justifyResult },
      ...diagnosis.checkedFzcs.map(measureOf),
    ],
  })),
})

/**
 * Missing and null values become empty text or lists. A record without `recipeItem` gives no
 * diagnoses here; `draftOf` puts in the blank one that a draft needs.
 */
export const toForm = (record: PrescriptionRecord): { form: PrescriptionFields; diagnoses: DiagnosisFormEntry[] } => ({
  form: {
    memberId: record.memberId ?? '',
    memberName: record.memberName ?? '',
    memberAddress: record.memberAddress ?? '',
    memberPhone: record.memberPhone ?? '',
    cropName: record.cropName ?? '',
    cropArea: String(record.cropArea ?? ''),
    currentDate: record.createDate ?? '',
    selectedFyjdLabels: stagesText(record),
    cropDoctor: record.cropDoctor ?? '',
    remark: record.remark ?? '',
    pictureUrl: record.imageUrls ?? [],
    clinicNumber: record.clinicNumber ?? '',
  },
  diagnoses: (record.recipeItem ?? []).map(toDiagnosis),
})

function toDiagnosis({ basisItem, registGoods }: RecipeItem): DiagnosisFormEntry {
  const found = (basisItem ?? []).filter(finding => finding.content)
  // Both codes must match: 枯心 may be a part (2, 1) and a symptom (3, 1) at once, and measures
  // bring types of their own under parent 2.
  const said = ({ type, parentType }: Finding) =>
    found.filter(finding => finding.type === type && finding.parentType === parentType).map(({ content }) => content)
  const lines = registGoods ?? []
  // Measures are found by parent alone, since their types vary. The results lie joined in one
  // finding, so the last such finding is taken as the whole text. The count is of lines, not of
  // different goods.
  return {
    selectedShbwLabels: said(PART).join(','),
    selectedZzLabels: said(SYMPTOM).join(','),
    selectedBzLabels: said(SIGN).join(','),
    justifyResult: said(RESULT).pop() ?? '',
    checkedFzcs: found.filter(finding => finding.parentType === MEASURE).map(measureId),
    recipeGoodsParams: lines.map(line => ({ ...line, usage: usageText(line) })),
    recipeGoods: `共${lines.length}种药品`,
  }
}
