import type { Texts } from '../../core/records'
import type { FormulaGoods } from '../../sale/records'

/** A goods of a formula. The goods picker hands on the whole row of the goods list, with more fields than these. */
export interface FormulaGoodsLine
  extends FormulaGoods,
    Texts<'goodsId' | 'commonGoodsId' | 'publicGoodsId' | 'specPackage' | 'specUnit' | 'packageUnit'> {
  specMetering?: number | string | null
  /** False for a goods that the asking store does not have. */
  isCanSale?: boolean | null
}

/** A store's written treatment of one pest on one crop, as it is saved. */
export interface FormulaBody
  extends Texts<'id' | 'formulaName' | 'cropId' | 'cropName' | 'categoryId' | 'categoryName'>,
    Texts<'growthPhaseId' | 'growthPhaseName' | 'pestId' | 'pestName'>,
    // The water to mix with, the precautions, and the introduction.
    Texts<'dosage' | 'description' | 'introduction'> {
  /** 1 disease, 2 insect, any other weed. */
  formulaType?: number | string | null
  formulaImageList?: { imgUrl?: string | null; isDefault: boolean; sort: number }[] | null
  formulaGoodsList?: FormulaGoodsLine[] | null
}

/** A formula as the server answers it. */
export interface FormulaRecord
  extends FormulaBody,
    Texts<'createName' | 'createTimeStr' | 'storeName' | 'storeAddress'> {
  id: string
  /** The asking store has all its goods. */
  allowOrder?: boolean | null
  orderCount?: number | null
}

/** A row of any list of formulas. `commonFormulaId` is the id of its public copy, while it is shared. */
export interface FormulaListRow {
  formula?: (FormulaRecord & Texts<'commonFormulaId' | 'imgUrl'>) | null
  goodsList?: FormulaGoodsLine[] | null
}

export interface FormulaStatistics
  extends Partial<Record<'formulaCount' | 'cropCount' | 'diseaseCount' | 'pestCount' | 'weedCount', number | null>> {
  /** The entry without an id stands for all categories. */
  categoryCountList?: (Texts<'categoryId' | 'categoryName'> & { nCount?: number | null })[] | null
}
