/** A stored prescription while a clerk adapts its medication for a sale. */
import { dedupe, usageText } from '../../sale/prescription/prescription'
import type { MedicationLine, PrescriptionRecord } from '../../sale/prescription/records'
import { type DiagnosisFormEntry, flatMembers } from './codec'
import { emptyDose, withNumbers } from './dose'

export interface SaleDiagnosis extends DiagnosisFormEntry {
  /** Its medication was cleared, and is written anew row by row. */
  isClickClean?: boolean
}

export const emptyRow = (key: MedicationLine['key']): MedicationLine => ({
  ...emptyDose,
  goodsId: '',
  goodsName: '',
  purchaseUnit: '',
  key,
})

export const cleared = (diagnosis: SaleDiagnosis, key: string): SaleDiagnosis => ({
  ...diagnosis,
  isClickClean: true,
  recipeGoods: '',
  recipeGoodsParams: [emptyRow(key)],
})

/** The row of this key takes the last of the goods that were picked for it, and is emptied by none. */
export const rowPicked = (rows: MedicationLine[], key: MedicationLine['key'], picked: MedicationLine[]) =>
  rows.map(row => (row.key === key ? { ...emptyRow(key), ...picked[picked.length - 1], key } : row))

/** With other medication it is another prescription, which is stored before it is sold. */
export const isRewritten = (diagnoses: SaleDiagnosis[]) => diagnoses.some(diagnosis => diagnosis.isClickClean)

const needed = ['isYFYY', 'goodsName', 'goodsId', 'vol', 'unit', 'useCount', 'purchaseVol', 'purchaseUnit'] as const

/** No field was left or made empty. What the server answers as null is its own affair. */
export const isComplete = (diagnoses: SaleDiagnosis[]) =>
  diagnoses.every(({ recipeGoodsParams }) =>
    recipeGoodsParams.every(row => !needed.some(field => row[field] === '') && usageText(row) !== ''),
  )

/** What the retail sale is handed. */
export const handOver = (detail: PrescriptionRecord, diagnoses: SaleDiagnosis[]): PrescriptionRecord => ({
  ...detail,
  auxeItem: dedupe(detail.auxeItem),
  ...flatMembers(diagnoses),
  recipeItem: diagnoses.map(({ recipeGoodsParams }, at) => ({
    ...detail.recipeItem?.[at],
    registGoods: recipeGoodsParams.map(withNumbers),
  })),
})
