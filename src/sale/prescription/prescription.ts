/** What a sale makes of a store prescription: a cart, a crop for its note, and a record of who bought it. */
import { decimal } from '../../core/values/money'
import { dateText } from '../../core/values/time'
import type { MemberRecord } from '../../members/records'
import { newLine } from '../picker/cart'
import type { CartLine, PickerRow } from '../records'
import type { Dose, Finding, MedicationLine, PrescriptionRecord, RecipeItem } from './records'

/** Of equal findings the last one counts, in the place of the first. A part and a symptom of one name are two. */
export const dedupe = (items?: Finding[] | null): Finding[] => [
  ...new Map(items?.map(item => [[item.type, item.parentType, item.content].join(), item])).values(),
]

export const withoutRepeats = <Prescription extends PrescriptionRecord>(prescription: Prescription): Prescription => ({
  ...prescription,
  auxeItem: dedupe(prescription.auxeItem),
  recipeItem: prescription.recipeItem?.map(item => ({ ...item, basisItem: dedupe(item.basisItem) })),
})

/** "2026/3/5", as prescriptions are dated. */
export const prescriptionDate = (day: Date) => dateText(day).replace(/-0?/g, '/')

export const stagesText = ({ auxeItem }: PrescriptionRecord) =>
  [...new Set(auxeItem?.map(stage => stage.content))].filter(Boolean).join(',')

export const usageText = ({ usages }: Dose) => usages?.filter(Boolean).join(',') ?? ''

/** The medication of all diagnoses, with one line for each goods and package. */
function mergeMedication(recipeItem: RecipeItem[]): MedicationLine[] {
  const merged = new Map<string, MedicationLine>()
  for (const line of recipeItem.flatMap(item => item.registGoods ?? [])) {
    const goods = [line.goodsId, line.purchaseUnit].join()
    const first = merged.get(goods)
    const purchaseVol = decimal(first?.purchaseVol).plus(decimal(line.purchaseVol)).toNumber()
    merged.set(goods, { ...(first ?? line), purchaseVol })
  }
  return [...merged.values()]
}

/** The prescribed goods that the warehouse lists, cut to its stock, be that 0; and the names of those that it cannot serve in full. */
export function prescribedLines(recipeItem: RecipeItem[], rows: PickerRow[]): { lines: CartLine[]; lacking: string[] } {
  const lines: CartLine[] = []
  const lacking: string[] = []
  for (const medication of mergeMedication(recipeItem)) {
    const row = rows.find(row => row.id === medication.goodsId && row.specPackage === medication.purchaseUnit)
    const wanted = Number(medication.purchaseVol)
    const stock = Math.max(row?.goodsQuantity ?? 0, 0)
    if (stock < wanted) lacking.push((row ?? medication).goodsName)
    if (row)
      lines.push({ ...newLine(row), selectCount: Math.min(wanted, stock), useMethod: usageText(medication) || '无' })
  }
  return { lines, lacking }
}

/** The prescription as it was sold: to this buyer, on this day, and with nothing said twice. */
export const soldPrescription = (prescription: PrescriptionRecord, buyer: MemberRecord, day: Date) =>
  withoutRepeats({
    ...prescription,
    memberAddress: buyer.storeMemberAddress,
    memberId: buyer.id,
    memberName: buyer.memberName,
    memberPhone: buyer.phoneNumber,
    createDate: prescriptionDate(day),
  })
