/** A sale that follows a store prescription. */
import type { MemberRecord } from '../../members/records'

interface Advice {
  content: string
}

/** The prescription, as far as a sale touches it. */
export interface PrescriptionRecord {
  auxeItem?: Advice[] | null
  recipeItem?: { basisItem?: Advice[] | null }[] | null
}

/** The prescription as it was sold: to this buyer, on this day ("2026/3/5"), and with nothing said twice. */
export const soldPrescription = (prescription: PrescriptionRecord, buyer: MemberRecord, createDate: string) => ({
  ...prescription,
  memberAddress: buyer.storeMemberAddress,
  memberId: buyer.id,
  memberName: buyer.memberName,
  memberPhone: buyer.phoneNumber,
  createDate,
  auxeItem: merged(prescription.auxeItem),
  recipeItem: prescription.recipeItem?.map(item => ({ ...item, basisItem: merged(item.basisItem) })),
})

/** Of equal contents the last one counts, in the place of the first. */
const merged = (list?: Advice[] | null) => list && [...new Map(list.map(item => [item.content, item])).values()]
