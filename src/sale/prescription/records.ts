/** A store prescription: the plant clinic's record of one consultation. The clinic writes it, and a sale follows it. */

/** A growth stage, or something that was seen, found or advised; `type` and `parentType` tell which. */
export interface Finding {
  type: number
  parentType?: number | null
  content?: string | null
}

/** How much of a goods is used and bought. Amounts are texts while they are typed, and numbers in a record. */
export interface Dose {
  /** It is used to prevent; the empty text until that was answered. */
  isYFYY?: boolean | '' | null
  vol?: number | string | null
  unit?: string | null
  purchaseVol?: number | string | null
  /** The methods of application; one empty text for none. */
  usages?: (string | null)[] | null
  useCount?: number | string | null
  useContent?: string | null
}

/** Further fields of the server's go back to it as they came. */
export interface MedicationLine extends Dose {
  goodsId: string
  goodsName: string
  registerName?: string | null
  /** The package that is bought, in the words of a stock line's `specPackage`. */
  purchaseUnit?: string | null
  /** Its position in a stored diagnosis, or a text of its own while a sale fills it in. */
  key?: number | string | null
}

/** One diagnosis. */
export interface RecipeItem {
  recipeNum?: number | null
  registGoods?: MedicationLine[] | null
  basisItem?: Finding[] | null
}

export interface PrescriptionRecord {
  id?: string
  memberName?: string | null
  memberAddress?: string | null
  memberPhone?: string | null
  cropName?: string | null
  cropArea?: string | null
  createDate?: string | null
  /** The growth stages. */
  auxeItem?: Finding[] | null
  cropDoctor?: string | null
  remark?: string | null
  /** Names in object storage, without their leading "erp/". */
  imageUrls?: string[] | null
  memberId?: string | null
  clinicNumber?: string | null
  recipeItem?: RecipeItem[] | null
}
