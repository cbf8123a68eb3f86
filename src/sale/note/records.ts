/** What the server's agronomy lists and the pesticide register answer. */

export interface CropRecord {
  id: string
  nameCn: string
}

export interface GrowthStageRecord {
  id: string
  growthPhaseName: string
}

export interface PestRecord {
  id: string
  /** Its name, and the initials of that. */
  pestDistinct: string
  pestDistinctSpell?: string | null
  /** Disease, insect or weed. */
  type?: string | null
}

/** How a pesticide is registered to be used. */
export interface PesticideUsage {
  /** The precautions. */
  technology?: string | null
  apiRegistGoodsUseList?: { usageMode?: string | null }[] | null
}
