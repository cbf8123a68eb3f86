/** What the plant clinic's controller answers beside the prescriptions themselves, which are `sale/prescription/records.ts`. */

/** What a diagnosis may be made of: growth stages, damaged parts, symptoms, signs, and measures in their groups. */
export interface PrescriptionConfig {
  fyjd?: string[] | null
  shbw?: string[] | null
  zz?: string[] | null
  bz?: string[] | null
  cs?: { groupName: string; csNameList?: { content: string; type: number }[] | null }[] | null
}

export interface MedicationGoods {
  id: string
  goodsName: string
  specifications?: string | null
  memberPrice?: number | null
  syncTime?: string | null
}

interface CropCount {
  cropName: string
  /** How many prescriptions. */
  count?: number | null
}

export interface PrescriptionStatistics {
  list1?: CropCount[] | null
  /** By crop and diagnosis result, each with the prescription that stands for them. */
  list2?: (CropCount & { content?: string | null; recipeId?: string | null })[] | null
}
