/** A prescription while it is written. Each function gives the next draft. */
import type { Check } from '../../core/input/checks'
import { digestOf } from '../../core/servers/doubtRules'
import { phoneOf } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import type { Dose, MedicationLine, PrescriptionRecord } from '../../sale/prescription/records'
import { choicesOf, type DiagnosisFormEntry, emptyDiagnosis, type PrescriptionFields, toForm } from './codec'
import { emptyDose } from './dose'

export interface Draft extends PrescriptionFields {
  diagnoses: DiagnosisFormEntry[]
  /** The diagnosis that is shown. There always is one. */
  activeTab: number
}

export const MOST_DIAGNOSES = 5

export function draftOf(record: PrescriptionRecord): Draft {
  const { form, diagnoses } = toForm(record)
  return { ...form, diagnoses: diagnoses.length > 0 ? diagnoses : [emptyDiagnosis], activeTab: 0 }
}

const doseFields = Object.keys(emptyDose) as (keyof Dose)[]

/** Tells whether two prescribe the same. Of a medication only what is prescribed: the server adds fields of its own. */
export const digest = ({ diagnoses, ...draft }: Draft) =>
  digestOf([
    draft,
    diagnoses.map(({ recipeGoodsParams, ...findings }) => [
      findings,
      recipeGoodsParams.map(line => [line.goodsId, line.purchaseUnit, ...doseFields.map(name => line[name])]),
    ]),
  ])

export const diagnosisEdited = (draft: Draft, edited: Partial<DiagnosisFormEntry>): Draft => ({
  ...draft,
  diagnoses: draft.diagnoses.map((entry, at) => (at === draft.activeTab ? { ...entry, ...edited } : entry)),
})

export const diagnosisAdded = (draft: Draft): Draft => ({
  ...draft,
  diagnoses: [...draft.diagnoses, emptyDiagnosis],
  activeTab: draft.diagnoses.length,
})

export function diagnosisRemoved(draft: Draft): Draft {
  const diagnoses = draft.diagnoses.filter((_, at) => at !== draft.activeTab)
  return { ...draft, diagnoses, activeTab: Math.min(draft.activeTab, diagnoses.length - 1) }
}

export const medicationPicked = (draft: Draft, lines: MedicationLine[]) =>
  diagnosisEdited(draft, { recipeGoodsParams: lines, recipeGoods: `已选${lines.length}种药品` })

export type Farmer = Pick<MemberRecord, 'id' | 'memberName' | 'phoneNumber'>

/** He brings his own phone: the paper names nobody with another's number. */
export const memberPicked = (draft: Draft, member: Farmer): Draft => ({
  ...draft,
  memberId: member.id,
  memberName: member.memberName ?? '',
  memberAddress: member.id === draft.memberId ? draft.memberAddress : '',
  memberPhone: phoneOf(member),
})

/** Results that are no pests of the new crop go; all stay while its pests are unknown. */
export const cropPicked = (draft: Draft, cropName: string, pests?: string[]): Draft => ({
  ...draft,
  cropName,
  diagnoses: draft.diagnoses.map(entry => ({
    ...entry,
    justifyResult: choicesOf(entry.justifyResult)
      .filter(name => !pests || pests.includes(name))
      .join(','),
  })),
})

export const draftChecks: Check<Draft>[] = [
  [draft => !draft.cropName, '请检查表单是否填写完整！'],
  [({ memberPhone }) => memberPhone !== '' && !/^1[3-9]\d{9}$/.test(memberPhone), '请输入有效的联系电话'],
]
